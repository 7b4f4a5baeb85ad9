#pragma once

#include "ui/dialogs/AlertBase.h"

// The seven days of the daily bonus.
class DailyBonusAlert : public AlertBase {
public:
    static DailyBonusAlert* create(bool automatic);
};
