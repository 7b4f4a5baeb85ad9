#pragma once

#include "store/jewelstore/EventCardBase.h"

class IAPProductCfg;

// The card that sells the special offer, in the store or when a level runs out of moves.
class SpecialOfferCard : public EventCardBase {
public:
    // Null without a product.
    static SpecialOfferCard* create(EventCardType type, IAPProduct* product, const BuyCallback& callback);

    bool init(EventCardType type, IAPProduct* product, const BuyCallback& callback) override;

    void hideFreeTip() { hideTip(); }

private:
    void addDiscount(const IAPProductCfg& cfg);
    void addRewards(const IAPProductCfg& cfg);
    void addTime();
};
