#pragma once

#include "store/jewelstore/EventCardBase.h"

// The piggy bank to buy, on a page of the store or when a level runs out of moves.
class PiggyBankCard : public EventCardBase {
public:
    static PiggyBankCard* create(EventCardType type, IAPProduct* product, const BuyCallback& callback);

    void hideFreePigTip();
};
