#pragma once

#include "ui/dialogs/AlertBase.h"

class IAPProduct;

// What a purchase has brought, or that it has failed.
class BuyResultAlert : public AlertBase {
public:
    static BuyResultAlert* create(bool success, IAPProduct* product, int quantity);
};
