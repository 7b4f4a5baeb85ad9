#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/AlertBase.h"

// Fills the battery of the screw levels: for jewels, for a video, or unlimited for money.
class BuyScrewBatteryAlert : public AlertBase {
public:
    static BuyScrewBatteryAlert* create(const std::string& source);
    std::function<void()> playCallback;
};
