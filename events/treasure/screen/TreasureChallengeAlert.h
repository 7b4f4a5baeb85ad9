#pragma once

#include "ui/dialogs/AlertBase.h"

// The treasure challenge has ended, or there is none to join.
class TreasureChallengeAlert : public AlertBase {
public:
    static TreasureChallengeAlert* create() { return createAlert<TreasureChallengeAlert>(); }
    TreasureChallengeAlert();

protected:
    void build() override;
};
