#pragma once

#include <functional>

#include "store/dialogs/SellingAlertBase.h"

class Reward;
class SpecialOfferRewardsAlert;

// The dialog of the special offer: what is in it, how long it lasts and what it costs. While the dialog is open the
// offer can be bought, even if its time ends meanwhile.
class SpecialOfferAlert : public SellingAlertBase {
public:
    static SpecialOfferAlert* create();             // null while no offer runs
    explicit SpecialOfferAlert(IAPProduct* product);
    ~SpecialOfferAlert() override;

    void buyAction(engine::Ref* sender);

    // Called after a purchase, with this dialog and the one with the rewards. That one then replaces this dialog.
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
