#include "services/sound/android/SoundEngine_Android.h"

#include <jni.h>

#include "services/sound/SoundEngine.h"

bool SoundEngine_Android::isOtherAudioPlaying() { return false; }

extern "C" JNIEXPORT void JNICALL Java_Sound_SoundEngine_jniResignActive(JNIEnv*, jclass) {
    SoundEngine::appResignActive();
}

extern "C" JNIEXPORT void JNICALL Java_Sound_SoundEngine_jniResumeActvie(JNIEnv*, jclass) {
    SoundEngine::appResumeActvie();
}
