#include "services/sound/android/SoundEngine_Android.h"

#include <jni.h>

#include "engine/platform/GameThread.h"
#include "services/sound/SoundEngine.h"

using engine::GameThread;

bool SoundEngine_Android::isOtherAudioPlaying() { return false; }

extern "C" JNIEXPORT void JNICALL Java_Sound_SoundEngine_jniResignActive(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { SoundEngine::appResignActive(); });
}

extern "C" JNIEXPORT void JNICALL Java_Sound_SoundEngine_jniResumeActvie(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { SoundEngine::appResumeActvie(); });
}
