#pragma once

#include "ui/dialogs/AlertBase.h"

class IAPProduct;

// Tells how a purchase ended, and what it gave.
class BuyResultAlert : public AlertBase {
public:
    static BuyResultAlert* create(bool success, IAPProduct* product, int quantity);
};
