#include "services/analytics/android/UmengManager_Android.h"

#include "engine/platform/JavaBridge.h"

void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, const std::string&) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, float, float) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, float, const std::string&, float, int) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, const std::string&, float, int) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, float, int) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, const std::string&, float, int, int) {}
void UmengManager_Android::jniCallStaticVoidMethod(const std::string&, const std::string&, const std::string&) {}

// Called by the service's Java side: the name of the event for leaving a level.
extern "C" JNIEXPORT jstring JNICALL Java_Analysis_Umeng_UmengManager_getLevelExitID(JNIEnv*, jclass) {
    return engine::JavaBridge::toJava("Level_Exit");
}
