#pragma once

#include "store/jewelstore/EventCardBase.h"

class PiggyBankData;

// The card that sells the piggy bank, in the store or when a level runs out of moves.
class PiggyBankCard : public EventCardBase {
public:
    // Null without a product.
    static PiggyBankCard* create(EventCardType type, IAPProduct* product, const BuyCallback& callback);
    ~PiggyBankCard() override;

    bool init(EventCardType type, IAPProduct* product, const BuyCallback& callback) override;

    void hideFreePigTip() { hideTip(); }

private:
    void addJewels(int count);
    void addPig(const PiggyBankData* piggy);
    void addDiscount();
};
