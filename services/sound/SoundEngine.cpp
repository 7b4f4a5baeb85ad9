#include "services/sound/SoundEngine.h"

#include <algorithm>
#include <utility>

#include "engine/audio/MusicPlayer.h"
#include "engine/scene/Scheduler.h"
#include "framework/values/LMNumber.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/sound/AudioEngineExt.h"
#include "services/sound/SoundManager.h"
#include "services/sound/android/SoundEngine_Android.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kFade = "fade";

static bool isMusicOn() { return DataManager::sharedAppSettings()->getIsBackgroundSoundOn(); }
static bool isEffectOn() { return DataManager::sharedAppSettings()->getIsEffectSoundOn(); }

SoundEngine* SoundEngine::instance = nullptr;

SoundEngine* SoundEngine::sharedInstance() {
    if (!instance) instance = new SoundEngine;
    return instance;
}

SoundEngine::~SoundEngine() { stopFadingSound(); }

void SoundEngine::end() {
    if (SoundEngine* ended = std::exchange(instance, nullptr)) ended->release();
    EffectPlayer::end();
    MusicPlayer::end();
}

void SoundEngine::appResignActive() {
    if (instance) instance->resignActive();
    AudioEngineExt::resignActive();
}

void SoundEngine::appResumeActvie() {
    if (instance) instance->resumeActvie();
}

void SoundEngine::resignActive() {
    if (!std::exchange(active, false)) return;
    pauseBackground();
    pauseLoopEffects();
}

void SoundEngine::resumeActvie() {
    if (std::exchange(active, true)) return;
    AudioEngineExt::resumeActvie();
    resumeBackground();
    resumeLoopEffects();
}

bool SoundEngine::isOtherAudioPlaying() { return SoundEngine_Android::isOtherAudioPlaying(); }

bool SoundEngine::mustBeSilent() const { return displayingVideoAds || isOtherAudioPlaying(); }

void SoundEngine::playBackground(SoundBackground music, bool loop, float volume) {
    if (music == kMusicNone) {
        stopBackground();
        return;
    }
    if (!isMusicOn()) return;
    requestedMusic = music;
    if (isOtherAudioPlaying() && !MusicPlayer::isPlaying()) return;
    if (music == currentMusic && musicID != INVALID_AUDIO_ID) return;
    if (SoundManager::fileWithSoundBackground(music).empty()) return;

    stopFadingSound();
    MusicPlayer::setVolume(volume);
    start(music, loop);
}

// Plays at the current volume. Without a file for the music, `MusicPlayer` stays as it is.
void SoundEngine::start(SoundBackground music, bool loop) {
    currentMusic = music;
    const std::string file = SoundManager::fileWithSoundBackground(music);
    if (file.empty()) return;
    musicID = music;
    MusicPlayer::play(file, loop);
}

void SoundEngine::stopBackground() {
    stopFadingSound();
    requestedMusic = currentMusic = kMusicNone;
    musicID = INVALID_AUDIO_ID;
    MusicPlayer::stop();
}

void SoundEngine::pauseBackground() {
    if (musicID != INVALID_AUDIO_ID) MusicPlayer::pause();
}

void SoundEngine::resumeBackground() {
    if (!isMusicOn()) {
        if (musicID != INVALID_AUDIO_ID) stopBackground();
        return;
    }
    if (mustBeSilent()) {
        pauseBackground();
        return;
    }
    if (musicID != INVALID_AUDIO_ID && requestedMusic == currentMusic) {
        MusicPlayer::resume();
        if (MusicPlayer::isPlaying()) return;
    }
    if (SoundManager::fileWithSoundBackground(requestedMusic).empty()) return;
    stopFadingSound();
    start(requestedMusic, true);
}

void SoundEngine::preloadBackground(SoundBackground music) {
    const std::string file = SoundManager::fileWithSoundBackground(music);
    if (!file.empty()) MusicPlayer::preload(file);
}

void SoundEngine::unloadBackground(SoundBackground) {}

bool SoundEngine::isPlayingBackground() { return MusicPlayer::isPlaying(); }

void SoundEngine::setBackgroundVolume(float volume) { MusicPlayer::setVolume(volume); }

float SoundEngine::getBackgroundVolume() { return MusicPlayer::getVolume(); }

void SoundEngine::fadeToBackground(SoundBackground music, float volume) {
    if (music == currentMusic && LMNumber::isFloatEqual(getBackgroundVolume(), volume)) {
        stopFadingSound();
        return;
    }
    requestedMusic = music;
    if (music != kMusicNone && (!isMusicOn() || isOtherAudioPlaying())) return;
    fadeMusic = music;
    fadeVolume = volume;
    startFadingSound();
}

void SoundEngine::startFadingSound() {
    if (std::exchange(fading, true)) return;
    Scheduler::schedule(this, kFade, 0, [this](float dt) { doFadingSound(dt); });
}

void SoundEngine::stopFadingSound() {
    if (std::exchange(fading, false)) Scheduler::unschedule(this, kFade);
}

void SoundEngine::doFadingSound(float dt) {
    const float volume = getBackgroundVolume();
    if (fadeMusic != currentMusic) {
        if (volume > 0) setBackgroundVolume(std::max(volume - dt, 0.0f));
        else playFadingSound(fadeMusic);
        return;
    }
    const float next = volume < fadeVolume ? std::min(volume + dt, fadeVolume) : std::max(volume - dt, fadeVolume);
    setBackgroundVolume(next);
    if (LMNumber::isFloatEqual(next, fadeVolume)) stopFadingSound();
}

void SoundEngine::playFadingSound(SoundBackground music) {
    if (music != kMusicNone) {
        if (isMusicOn() && !isOtherAudioPlaying()) {
            start(music, true);
            return;
        }
        stopFadingSound();
    } else {
        requestedMusic = kMusicNone;
    }
    currentMusic = kMusicNone;
    musicID = INVALID_AUDIO_ID;
    MusicPlayer::stop();
}

void SoundEngine::preloadEffect(SoundEffect effect) {
    EffectPlayer::preload(SoundManager::fileWithSoundEffect(effect));
}

void SoundEngine::unloadEffect(SoundEffect effect) { EffectPlayer::unload(SoundManager::fileWithSoundEffect(effect)); }

int SoundEngine::playEffect(SoundEffect effect, bool loop, float volume) {
    if (!isEffectOn()) return INVALID_AUDIO_ID;
    const int id = EffectPlayer::play(SoundManager::fileWithSoundEffect(effect), loop, volume);
    if (loop && id != INVALID_AUDIO_ID) loopEffects.push_back(id);
    return id;
}

void SoundEngine::stopEffect(int audioID) {
    if (audioID == INVALID_AUDIO_ID) return;
    EffectPlayer::stop(audioID);
    std::erase(loopEffects, audioID);
}

void SoundEngine::pauseLoopEffects() {
    for (int id : loopEffects) EffectPlayer::pause(id);
}

void SoundEngine::resumeLoopEffects() {
    if (!isEffectOn()) return;
    if (mustBeSilent()) {
        pauseLoopEffects();
        return;
    }
    for (int id : loopEffects) EffectPlayer::resume(id);
}

void SoundEngine::adDidShow(LMEvent*) {
    displayingVideoAds = true;
    pauseBackground();
    pauseLoopEffects();
}

void SoundEngine::adDidDismiss(LMEvent*) {
    displayingVideoAds = false;
    resumeBackground();
    resumeLoopEffects();
}
