#include "framework/platform/LMDeviceHelper.h"

#include <algorithm>
#include <vector>

#include "engine/platform/Window.h"
#include "framework/platform/android/LMDeviceHelper_Android.h"

using namespace engine;

namespace lumaro2d {

bool LMDeviceHelper::isChineseTraditionalSystem() { return LMDeviceHelper_Android::isChineseTraditionalSystem(); }

float LMDeviceHelper::getDeviceFPS() { return LMDeviceHelper_Android::getDeviceFPS(); }

int LMDeviceHelper::getSDKVersion() {
    static int version = -1;
    if (version < 0) version = LMDeviceHelper_Android::getSDKVersion();
    return version;
}

bool LMDeviceHelper::isAndroidCutoutEnabled() { return LMDeviceHelper_Android::isAndroidCutoutEnabled(); }

Rect LMDeviceHelper::getAnroidSafeAreaRect() {
    const Window* window = Window::getCurrent();
    if (!window) return {};
    const Rect visible = window->getVisibleRect();
    if (!isAndroidCutoutEnabled()) return visible;
    static const std::vector<int> insets = LMDeviceHelper_Android::getSafeInsets();
    if (insets.size() < 4) return visible;

    // Insets are measured from the frame's edges, and the borders around the viewport already cover a part of them.
    const Rect viewport = window->getViewport();
    const Size frame = window->getFrameSize();
    const auto toPoints = [](float inset, float border, float scale) { return std::max(0.0f, inset - border) / scale; };
    const float bottom = toPoints(insets[0], viewport.origin.y, window->getScaleY());
    const float left = toPoints(insets[1], viewport.origin.x, window->getScaleX());
    const float right = toPoints(insets[2], frame.width - viewport.origin.x - viewport.size.width, window->getScaleX());
    const float top = toPoints(insets[3], frame.height - viewport.origin.y - viewport.size.height, window->getScaleY());
    return {{left, bottom}, {visible.size.width - left - right, visible.size.height - top - bottom}};
}

}  // namespace lumaro2d
