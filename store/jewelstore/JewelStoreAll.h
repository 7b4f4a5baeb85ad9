#pragma once

#include "store/jewelstore/JewelStorePage.h"

namespace lumaro2d {
class LMScrollLayer;
}

// Everything that the store sells, in a row that scrolls.
class JewelStoreAll : public JewelStorePage {
public:
    static JewelStoreAll* create();
    bool init() override;

    void show() override;
    float dismiss();                                // returns the seconds until all cards have gone

private:
    void addPacks(float& x);
    void addJewels(float& x);

    lumaro2d::LMScrollLayer* scrollView = nullptr;  // a child that holds the cards
    float middle = 0;                               // height of the row's middle line
};
