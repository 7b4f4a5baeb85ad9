#include "framework/platform/android/LMInAppReview_Android.h"

#include "engine/platform/GameThread.h"
#include "engine/platform/JavaBridge.h"
#include "framework/platform/LMInAppReview.h"

using engine::JavaBridge;

namespace lumaro2d {

namespace {
constexpr const char* kClass = "Lumaro2D/Utility/LMInAppReview";
}

bool LMInAppReview_Android::isSupportInAppReview() { return JavaBridge::call<bool>(kClass, "isSupportInAppReview"); }

void LMInAppReview_Android::prepare() { JavaBridge::call(kClass, "prepare"); }

bool LMInAppReview_Android::tryToShow() { return JavaBridge::call<bool>(kClass, "tryToShow"); }

}  // namespace lumaro2d

extern "C" JNIEXPORT void JNICALL Java_Lumaro2D_Utility_LMInAppReview_jniInAppReviewCompleted(JNIEnv*, jclass) {
    engine::GameThread::runOrThrow([&] { lumaro2d::LMInAppReview::onCompleted(); });
}
