#pragma once

#include <functional>

#include "store/dialogs/SellingAlertBase.h"

class Reward;
class SpecialOfferRewardsAlert;

// The special offer that runs: what is in it, how long it lasts and what it costs. It can be bought as long as this is
// open, even when its time is over meanwhile.
class SpecialOfferAlert : public SellingAlertBase {
public:
    static SpecialOfferAlert* create();             // null while no offer runs
    explicit SpecialOfferAlert(IAPProduct* product);
    ~SpecialOfferAlert() override;

    void buyAction(engine::Ref* sender);

    // After a purchase: the rewards dialog takes the place of this one.
    std::function<void(lumaro2d::LMAlertBase*, SpecialOfferRewardsAlert*)> purchaseCallback;

protected:
    void build() override;
    bool handles(const IAPProductCfg& product) const override;
    void showDelivery(AlertBase* dialog) override;

private:
    void addRewards(const IAPProductCfg& cfg);
    void addDiscount(const IAPProductCfg& cfg);
    void addBuyButton();
    void addTime();

    engine::RefPtr<IAPProduct> product;
};
