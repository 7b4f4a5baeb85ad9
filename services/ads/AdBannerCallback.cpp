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
    // The rest of the banner lies below the game's picture.
    const float covered = pixels - window->getViewport().origin.y;
    AdBanner::setAdHeightInternal(std::max(covered / window->getScaleY(), 0.0f));
}

void AdBannerCallback::adBannerWillDisplay() {
    LMEventCenter::sharedInstance()->postEvent(kAdBannerCallbackEventWillDisplay);
}

void AdBannerCallback::adBannerWillDismiss() {
    LMEventCenter::sharedInstance()->postEvent(kAdBannerCallbackEventWillDismiss);
}
