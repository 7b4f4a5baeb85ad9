#pragma once

#include "ui/dialogs/AlertBase.h"

// Tells of a new version, or rewards the player who has it.
class EnvelopAlert : public AlertBase {
public:
    enum EnvelopType : int {
        kNewVersion = 1,
        kUpdateReward = 2,
    };

    static EnvelopAlert* create(EnvelopType type);
};
