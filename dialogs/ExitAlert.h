#pragma once

#include <functional>

#include "ui/dialogs/AlertBase.h"

// Asks whether the player wants to leave the game, or a level before its first move. `confirmCallback`, which the
// opener sets, ends the game or the level.
class ExitAlert : public AlertBase {
public:
    static ExitAlert* create() { return createAlert<ExitAlert>(); }
    ExitAlert();

    std::function<void()> confirmCallback;

protected:
    void build() override;

private:
    void confirmAction();
};
