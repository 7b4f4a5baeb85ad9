#pragma once

class AlertBase;
class IAPTransaction;

// The dialog that shows what a delivered order has brought: the opened piggy bank, the rewards of an offer, or the
// result of any other purchase.
class DeliveryDialog {
public:
    static AlertBase* create(IAPTransaction* transaction);      // the caller shows it; null without a product
};
