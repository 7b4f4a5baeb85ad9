#pragma once

#include "store/jewelstore/EventCardBase.h"

// The special offer, on a page of the store or when a level runs out of moves.
class SpecialOfferCard : public EventCardBase {
public:
    static SpecialOfferCard* create(EventCardType type, IAPProduct* product, const BuyCallback& callback);

    void hideFreeTip();
};
