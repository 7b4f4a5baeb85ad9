#pragma once

#include "ui/dialogs/AlertBase.h"

// The prize wheel.
class RouletteAlert : public AlertBase {
public:
    static RouletteAlert* create();
};
