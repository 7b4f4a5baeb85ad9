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

    // Whether a cutout of the screen may cover what is drawn, and the part of the window that none covers, in design
    // points.
    static bool isAndroidCutoutEnabled();
    static engine::Rect getAnroidSafeAreaRect();
};

}  // namespace lumaro2d
