#pragma once

#include <map>
#include <string>

#include "services/sound/SoundTypes.h"

// Plays the music and the sound effects of the game, unless the player has switched them off.
class SoundManager {
public:
    static void playMapBGM();
    static void playGameBGM();
    static void stopBGM();
    static void preloadEffects();
    static void preloadGameBGM();

    static void playButtonEffect();
    static void playEffect(SoundEffect effect, bool force = false);     // at most once in 0.08 s, unless forced
    static void playClearEffect(int step);                              // the step of the combo, from 1
    static void playComboEffects();                                     // does nothing: each clear has its own sound

    // Asset paths.
    static std::string fileWithSoundBackground(SoundBackground music);  // empty for none
    static std::string fileWithSoundEffect(SoundEffect effect);

private:
    static std::map<SoundEffect, double> m_soundEffectTime;             // when each last started, seconds since 1970
};
