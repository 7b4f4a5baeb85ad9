#pragma once

#include <functional>

class AlertBase;
class IAPProductCfg;
class IAPTransaction;

// The dialog that shows what a delivered order has brought: the opened piggy bank, the rewards of an offer, or the
// result of any other purchase.
class DeliveryDialog {
public:
    static AlertBase* create(IAPTransaction* transaction);      // the caller shows it; null without a product

    // The dialog for what the player doesn't know yet: a purchase that has failed, else an order that was delivered
    // unseen, or else one that is pending, which this delivers. The caller shows it. Null when nothing is left.
    // `handles` selects products; by default all.
    static AlertBase* createNext(const std::function<bool(const IAPProductCfg&)>& handles = {});
};
