#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"

namespace engine {
class Action;
}
class IAPTransaction;

// Breaks the piggy bank that was bought and hands over what was in it.
class PiggyBankOpenAlert : public AlertBase {
public:
    static PiggyBankOpenAlert* create(IAPTransaction* transaction);

    void setOnCompleteAction(engine::Action* action);       // runs once the dialog has closed; null: none
};
