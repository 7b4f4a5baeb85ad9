#pragma once

#include <vector>

namespace lumaro2d {

// The calls to the Java class "Lumaro2D/Utility/LMDeviceHelper".
class LMDeviceHelper_Android {
public:
    static bool isChineseTraditionalSystem();
    static bool isAndroidCutoutEnabled();
    static std::vector<int> getSafeInsets();                // pixels: bottom, left, right, top
    static float getDeviceFPS();
    static int getSDKVersion();
};

}  // namespace lumaro2d
