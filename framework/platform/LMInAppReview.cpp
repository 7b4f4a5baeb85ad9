#include "framework/platform/LMInAppReview.h"

#include <utility>

#include "framework/platform/android/LMInAppReview_Android.h"

namespace lumaro2d {

std::function<void()> LMInAppReview::m_onComplete;

bool LMInAppReview::isSupportInAppReview() { return LMInAppReview_Android::isSupportInAppReview(); }

void LMInAppReview::prepare() { LMInAppReview_Android::prepare(); }

bool LMInAppReview::tryToShow(std::function<void()> onComplete) {
    m_onComplete = std::move(onComplete);
    return LMInAppReview_Android::tryToShow();
}

void LMInAppReview::onCompleted() {
    // Cleared before the call, since the callback may ask for the next review.
    if (const auto onComplete = std::exchange(m_onComplete, nullptr)) onComplete();
}

}  // namespace lumaro2d
