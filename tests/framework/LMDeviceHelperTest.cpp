#include "framework/platform/LMDeviceHelper.h"

#include <gtest/gtest.h>

#include "engine/platform/JavaBridge.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr const char* kClass = "Lumaro2D/Utility/LMDeviceHelper";

void expectSafe(const Rect& expected) {
    const Rect safe = LMResolutionManager::getSafeWinRect();
    EXPECT_NEAR(expected.origin.x, safe.origin.x, 0.001f);
    EXPECT_NEAR(expected.origin.y, safe.origin.y, 0.001f);
    EXPECT_NEAR(expected.size.width, safe.size.width, 0.001f);
    EXPECT_NEAR(expected.size.height, safe.size.height, 0.001f);
}
}  // namespace

// The insets are asked for once in a process, so this is the only test that has any.
TEST(DeviceHelper, KeepsFreeWhatACutoutCovers) {
    useScreen({1440, 720});                         // 960 x 480 points
    bool enabled = false;
    JavaBridge::provide(kClass, "isAndroidCutoutEnabled", [&] { return enabled; });
    JavaBridge::provide(kClass, "getSafeInsets", [] { return std::vector<int>{30, 90, 15, 60}; });
    expectSafe({{0, 0}, {960, 480}});

    enabled = true;
    expectSafe({{60, 20}, {890, 420}});
    EXPECT_NEAR(60, LMResolutionManager::getSafeLeftEdge(), 0.001f);
    EXPECT_NEAR(20, LMResolutionManager::getSafeBottomEdge(), 0.001f);
    EXPECT_NEAR(10, LMResolutionManager::getSafeRightEdge(), 0.001f);
    EXPECT_NEAR(40, LMResolutionManager::getSafeTopEdge(), 0.001f);

    Window::getCurrent()->setDesignSize({880, 480});    // borders of 60 pixels on the left and right
    expectSafe({{20, 20}, {860, 420}});
    JavaBridge::clear();
}

TEST(DeviceHelper, AsksForTheSystemsLevelOnce) {
    int asked = 0;
    JavaBridge::provide(kClass, "getSDKVersion", [&] { return ++asked + 30; });
    JavaBridge::provide(kClass, "getDeviceFPS", [] { return 90.0f; });
    EXPECT_EQ(31, LMDeviceHelper::getSDKVersion());
    EXPECT_EQ(31, LMDeviceHelper::getSDKVersion());
    EXPECT_EQ(90, LMDeviceHelper::getDeviceFPS());
    JavaBridge::clear();
}
