#pragma once

#include <string>

#include "engine/base/Geometry.h"

namespace lumaro2d {

// Facts about the device and the market that the build is for.
class LMDeviceHelper {
public:
    static int getPlatform() { return 100; }
    static int getMarket() { return 100; }
    static int getDevice() { return 100; }
    static std::string getMarketName() { return "GooglePlay"; }
    static bool isIOSSystemVersionEqualOrNewer(const std::string&) { return false; }

    static bool isChineseTraditionalSystem();
    static float getDeviceFPS();                            // the display's refresh rate
    static int getSDKVersion();                             // the system's API level

    static bool isAndroidCutoutEnabled();                   // whether a cutout may cover a part of the window
    static engine::Rect getAnroidSafeAreaRect();            // the part that no cutout covers, in design points
};

}  // namespace lumaro2d
