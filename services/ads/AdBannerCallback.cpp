#include "services/ads/AdBannerCallback.h"

#include <algorithm>

#include "engine/platform/Window.h"
#include "framework/events/LMEventCenter.h"
#include "services/ads/AdBanner.h"

using namespace engine;
using namespace lumaro2d;

void AdBannerCallback::adBannerDidGetHeight(float pixels) {
    auto* window = Window::getCurrent();
    if (!window) return;
    // The banner first covers the border below the viewport. Only the rest of it covers the game.
    const float covered = pixels - window->getViewport().origin.y;
    AdBanner::setAdHeightInternal(std::max(covered / window->getScaleY(), 0.0f));
}

void AdBannerCallback::adBannerWillDisplay() {
    LMEventCenter::sharedInstance()->postEvent(kAdBannerCallbackEventWillDisplay);
}

void AdBannerCallback::adBannerWillDismiss() {
    LMEventCenter::sharedInstance()->postEvent(kAdBannerCallbackEventWillDismiss);
}
