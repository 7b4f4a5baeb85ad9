#pragma once

#include "store/jewelstore/JewelStorePage.h"

// The first page of the store: a few cards, chosen by what the player has paid before.
class JewelStoreFeature : public JewelStorePage {
public:
    static JewelStoreFeature* create();
    bool init() override;

    void show() override;
    float dismiss(bool fast);                       // returns the seconds until all cards have gone

private:
    void addPacks(float& x);
    void addSmallCards(float& x);
};
