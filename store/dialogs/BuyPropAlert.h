#pragma once

#include "services/config/GameTypes.h"
#include "store/dialogs/SellingAlertBase.h"

// Sells three of a booster. With `isNotice` it only tells that a new booster was unlocked.
class BuyPropAlert : public SellingAlertBase {
public:
    // The style is the difficulty of the level, 1 to 3, which gives the dialog its colours.
    static BuyPropAlert* create(BoostID booster, bool isNotice, int style);
    BuyPropAlert(BoostID booster, bool isNotice, int style);

    BoostID getBoostID() const { return booster; }
    void setBoostID(BoostID value) { booster = value; }

    void buyAction(engine::Ref* sender);

protected:
    void build() override;
    bool handles(const IAPProductCfg& product) const override;

private:
    void addPrice();
    int getPrice() const;                           // jewels

    BoostID booster;
    bool isNotice;
    int style;
};
