#pragma once

#include <vector>

#include "engine/audio/EffectPlayer.h"
#include "engine/base/Ref.h"
#include "services/sound/SoundTypes.h"

namespace lumaro2d {
class LMEvent;
}

// Drives the players of music and effects: knows which music should play, fades from one to another, and is silent
// while the application is away.
class SoundEngine : public engine::Ref {
public:
    static constexpr int INVALID_AUDIO_ID = engine::EffectPlayer::kInvalidId;

    static SoundEngine* sharedInstance();
    ~SoundEngine() override;
    static void end();                              // when the application ends: stops both players for good

    // The application leaves and comes back, or loses and regains the right to sound.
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

    // The present music fades out, then the new one in, a whole volume each second.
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

    bool isHeldBack() const;                        // a video ad or another app is to be heard now
    void start(SoundBackground music, bool loop);

    static SoundEngine* instance;                   // null before the first use and after the end

    bool active = true;
    bool displayingVideoAds = false;
    SoundBackground requestedMusic = kMusicNone;    // what should play
    SoundBackground currentMusic = kMusicNone;      // what was last started
    int musicID = INVALID_AUDIO_ID;                 // what the player holds
    bool fading = false;
    SoundBackground fadeMusic = kMusicNone;
    float fadeVolume = 0;
    std::vector<int> loopEffects;
};
