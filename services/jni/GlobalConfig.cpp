#include "services/jni/GlobalConfig.h"

#include "engine/platform/JavaBridge.h"

using engine::JavaBridge;

extern "C" {

JNIEXPORT jint JNICALL Java_Global_GlobalConfig_jniGameTarget(JNIEnv*, jclass) { return kGameTarget; }

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniUmengKey(JNIEnv*, jclass) {
    return JavaBridge::toJava(kUmengKey);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniTAAppID(JNIEnv*, jclass) {
    return JavaBridge::toJava(kTAAppID);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniTAServerUrl(JNIEnv*, jclass) {
    return JavaBridge::toJava(kTAServerUrl);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobAppID(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobAppID);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobInterstitialID(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobInterstitialID);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobVideoID(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobVideoID);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobVideoIDHigh(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobVideoIDHigh);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobVideoIDExtra(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobVideoIDExtra);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdmobBannerID(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdmobBannerID);
}

JNIEXPORT jstring JNICALL Java_Global_GlobalConfig_jniAdIronSourceAppKey(JNIEnv*, jclass) {
    return JavaBridge::toJava(kAdIronSourceAppKey);
}

}  // extern "C"
