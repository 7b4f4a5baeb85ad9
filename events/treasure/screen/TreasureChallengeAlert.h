#pragma once

#include "ui/dialogs/AlertBase.h"

// Tells that the treasure challenge has ended, or that there is none to join.
class TreasureChallengeAlert : public AlertBase {
public:
    static TreasureChallengeAlert* create() { return createAlert<TreasureChallengeAlert>(); }
    TreasureChallengeAlert();

protected:
    void build() override;
};
