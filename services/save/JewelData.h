#pragma once

#include "services/save/CurrencyData.h"

// The player's jewels, which the store sells and which pay for boosters, lives and extra moves.
class JewelData : public CurrencyData {
public:
    explicit JewelData(int count) : CurrencyData(kRewardJewels, count) {}

    int getJewelsReal() const { return getReal(); }
    int getDisplayJewels() const { return getDisplay(); }
};
