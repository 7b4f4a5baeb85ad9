#pragma once

#include <vector>

#include "engine/audio/EffectPlayer.h"
#include "engine/base/Ref.h"
#include "services/sound/SoundTypes.h"

namespace lumaro2d {
class LMEvent;
}

// Controls `MusicPlayer` and `EffectPlayer`. It remembers which music should play, fades from one piece to another,
// and is silent while the application is in the background.
class SoundEngine : public engine::Ref {
public:
    static constexpr int INVALID_AUDIO_ID = engine::EffectPlayer::kInvalidId;

    static SoundEngine* sharedInstance();
    ~SoundEngine() override;
    static void end();                              // when the application ends: stops the players, frees their sounds

    // Called when the application goes to the background or returns, and when it loses or regains the audio focus.
    static void appResignActive();
    static void appResumeActvie();
    void resignActive();
    void resumeActvie();
    static bool isOtherAudioPlaying();

    void playBackground(SoundBackground music, bool loop, float volume);
    void stopBackground();
    void pauseBackground();
    void resumeBackground();
    void preloadBackground(SoundBackground music);
    void unloadBackground(SoundBackground music);   // does nothing
    bool isPlayingBackground();
    void setBackgroundVolume(float volume);         // 0 to 1
    float getBackgroundVolume();

    // Fades the current music out, then the new one in. A fade over the full volume takes one second.
    void fadeToBackground(SoundBackground music, float volume);
    void startFadingSound();
    void stopFadingSound();
    void doFadingSound(float dt);
    void playFadingSound(SoundBackground music);

    void preloadEffect(SoundEffect effect);
    void unloadEffect(SoundEffect effect);
    int playEffect(SoundEffect effect, bool loop, float volume);        // gives an audio id
    void stopEffect(int audioID);
    void pauseLoopEffects();
    void resumeLoopEffects();

    void adDidShow(lumaro2d::LMEvent* event);
    void adDidDismiss(lumaro2d::LMEvent* event);
    bool isDisplayingVideoAds() const { return displayingVideoAds; }

private:
    friend class AudioEngineExt;

    bool mustBeSilent() const;                      // a video ad or another app is playing sound
    void start(SoundBackground music, bool loop);

    static SoundEngine* instance;                   // null before the first use and after the end

    bool active = true;
    bool displayingVideoAds = false;
    SoundBackground requestedMusic = kMusicNone;    // the music that should play
    SoundBackground currentMusic = kMusicNone;      // the music that was started last
    int musicID = INVALID_AUDIO_ID;                 // the music in `MusicPlayer`, if any
    bool fading = false;
    SoundBackground fadeMusic = kMusicNone;
    float fadeVolume = 0;
    std::vector<int> loopEffects;
};
