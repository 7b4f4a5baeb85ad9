#pragma once

#include "ui/dialogs/AlertBase.h"

class IAPTransaction;

// The bought pig breaks open and gives its jewels.
class PiggyBankOpenAlert : public AlertBase {
public:
    static PiggyBankOpenAlert* create(IAPTransaction* transaction);
};
