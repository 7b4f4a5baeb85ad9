#include "framework/platform/android/LMAppHelper_Android.h"

#include "engine/platform/GameThread.h"
#include "engine/platform/JavaBridge.h"
#include "engine/scene/Director.h"

using engine::JavaBridge;

namespace lumaro2d {

namespace {
constexpr const char* kClass = "Lumaro2D/Utility/LMAppHelper";
}

std::string LMAppHelper_Android::appVersion() { return JavaBridge::call<std::string>(kClass, "getAppVersion"); }

std::string LMAppHelper_Android::appName() { return JavaBridge::call<std::string>(kClass, "getAppName"); }

void LMAppHelper_Android::openInAppUrl(const std::string& url) { JavaBridge::call(kClass, "openInAppUrl", url); }

void LMAppHelper_Android::showStoreRate() { JavaBridge::call(kClass, "showStoreRate"); }

void LMAppHelper_Android::showStore(const std::string& appId, const std::string& marketId) {
    JavaBridge::call(kClass, "showStore", appId, marketId);
}

void LMAppHelper_Android::showContactEmail(const std::string& address, const std::string& subject,
                                           const std::string& body) {
    JavaBridge::call(kClass, "showContactEmail", address, subject, body);
}

bool LMAppHelper_Android::isInstalledApp(const std::string& scheme) {
    return JavaBridge::call<bool>(kClass, "isInstalledApp", scheme);
}

void LMAppHelper_Android::openInstalledApp(const std::string& scheme) {
    JavaBridge::call(kClass, "openInstalledApp", scheme);
}

void LMAppHelper_Android::exitGame() { JavaBridge::call(kClass, "exitGame"); }

}  // namespace lumaro2d

extern "C" JNIEXPORT void JNICALL Java_Lumaro2D_Utility_LMAppHelper_jniExitGame(JNIEnv*, jclass) {
    engine::GameThread::runOrThrow([&] { engine::Director::end(); });
}
