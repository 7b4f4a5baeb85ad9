#include "engine/platform/JavaBridge.h"
#include "framework/localisation/LMLocalizedString.h"

using engine::JavaBridge;
using lumaro2d::LMLocalizedString;

// Called on any thread of the host.
extern "C" JNIEXPORT jstring JNICALL
Java_Lumaro2D_Localization_LMLocalizedString_jniGetLocalizedString(JNIEnv*, jclass, jstring key, jstring table) {
    return JavaBridge::toJava(LMLocalizedString::sharedInstance()->getLocalizedStringThreadSafe(
        JavaBridge::toText(key), JavaBridge::toText(table)));
}
