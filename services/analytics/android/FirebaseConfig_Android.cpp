#include "services/analytics/android/FirebaseConfig_Android.h"

#include "engine/platform/GameThread.h"
#include "engine/platform/JavaBridge.h"
#include "services/analytics/FirebaseConfig.h"

using namespace engine;

static constexpr const char* kJavaClass = "Analysis/Firebase/FirebaseConfig";

void FirebaseConfig_Android::updateConfig() { JavaBridge::call(kJavaClass, "update"); }

std::string FirebaseConfig_Android::getStringForKey(const std::string& key) {
    return JavaBridge::call<std::string>(kJavaClass, "getStringForKey", key);
}

bool FirebaseConfig_Android::getBoolForKey(const std::string& key) {
    return JavaBridge::call<bool>(kJavaClass, "getBoolForKey", key);
}

int64_t FirebaseConfig_Android::getLongForKey(const std::string& key) {
    return JavaBridge::call<int64_t>(kJavaClass, "getLongForKey", key);
}

double FirebaseConfig_Android::getDoubleForKey(const std::string& key) {
    return JavaBridge::call<double>(kJavaClass, "getDoubleForKey", key);
}

extern "C" JNIEXPORT void JNICALL Java_Analysis_Firebase_FirebaseConfig_jniFirebaseConfigUpdateCompleted(
    JNIEnv*, jclass, jboolean success) {
    GameThread::runOrThrow([&] { FirebaseConfig::callbackUpdateCompleted(success); });
}
