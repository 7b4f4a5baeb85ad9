#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/AlertBase.h"

// Battery for the screw levels, for jewels, for a video or without limit for money.
class BuyScrewBatteryAlert : public AlertBase {
public:
    static BuyScrewBatteryAlert* create(const std::string& source);             // names the screen that opens it

    std::function<void()> playCallback;
};
