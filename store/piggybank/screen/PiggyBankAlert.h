#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

class PiggyBankOpenAlert;

// The piggy bank: what is in it, and what it costs to break it.
class PiggyBankAlert : public AlertBase {
public:
    static PiggyBankAlert* create();

    // After a purchase: the dialog that breaks the pig takes the place of this one.
    std::function<void(lumaro2d::LMAlertBase*, PiggyBankOpenAlert*)> purchaseCallback;
};
