#pragma once

#include "services/save/CurrencyData.h"

// The player's coins, which pay for the furniture of the rooms.
class CoinData : public CurrencyData {
public:
    explicit CoinData(int count) : CurrencyData(kRewardCoins, count) {}

    int getCoinsReal() const { return getReal(); }
    int getDisplayCoins() const { return getDisplay(); }
};
