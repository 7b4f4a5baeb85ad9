#include "framework/platform/android/LMDeviceHelper_Android.h"

#include "engine/platform/JavaBridge.h"

using engine::JavaBridge;

namespace lumaro2d {

namespace {
constexpr const char* kClass = "Lumaro2D/Utility/LMDeviceHelper";
}

bool LMDeviceHelper_Android::isChineseTraditionalSystem() {
    return JavaBridge::call<bool>(kClass, "isChineseTraditionalSystem");
}

bool LMDeviceHelper_Android::isAndroidCutoutEnabled() {
    return JavaBridge::call<bool>(kClass, "isAndroidCutoutEnabled");
}

std::vector<int> LMDeviceHelper_Android::getSafeInsets() {
    return JavaBridge::call<std::vector<int>>(kClass, "getSafeInsets");
}

float LMDeviceHelper_Android::getDeviceFPS() { return JavaBridge::call<float>(kClass, "getDeviceFPS"); }

int LMDeviceHelper_Android::getSDKVersion() { return JavaBridge::call<int>(kClass, "getSDKVersion"); }

}  // namespace lumaro2d
