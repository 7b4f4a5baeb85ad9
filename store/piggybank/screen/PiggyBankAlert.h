#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

// The piggy bank, how full it is, and the button that breaks it.
class PiggyBankAlert : public AlertBase {
public:
    static PiggyBankAlert* create();
    std::function<void(lumaro2d::LMAlertBase*)> purchaseCallback;    // hears the dialog that follows a purchase
};
