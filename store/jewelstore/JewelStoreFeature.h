#pragma once

#include "store/jewelstore/JewelStorePage.h"

// What the store opens with: a few cards that suit what the player has paid before.
class JewelStoreFeature : public JewelStorePage {
public:
    static JewelStoreFeature* create();
    bool init() override;

    void show() override;
    float dismiss(bool fast);                       // gives the seconds until all have gone

private:
    void addPacks(float& x);
    void addSmallCards(float& x);
};
