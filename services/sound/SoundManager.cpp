#include "services/sound/SoundManager.h"

#include <algorithm>
#include <array>
#include <string_view>

#include "framework/date/LMDate.h"
#include "services/sound/SoundEngine.h"

using namespace lumaro2d;

static constexpr float kLeastGap = 0.08f;       // seconds

// The names of the sound files, by `SoundEffect`.
static constexpr std::array<std::string_view, 52> kEffectNames = {
    "",
    "Button", "Alert", "RowCol", "AreaAreaReady", "Area", "AreaAreaBomb",
    "Match1", "Match2", "Match3", "Match4", "Match5", "Match6",
    "LevelComplete", "SingleFly", "plane_fly", "SingleExplode",
    "RainbowReady", "RainbowDisappear", "SuperRainbowReady", "SuperRainbowExplode", "Combine",
    "ElementGrass", "element_carpet", "element_water", "giftbox_open", "element_soda", "ElementDisc", "ElementDoll",
    "wool_roll", "wool_claim", "element_soda", "giftbox_open", "ElementBox", "element_rope",
    "use_game_booster", "BoosterUse", "LevelSuccess", "LevelFail", "CoinFly", "Coin",
    "OutOfMoves", "PlayOn", "LastMoves", "no_moves", "Open", "Prop",
    "OpenDesign", "", "DesignCompleted", "PiggyShow", "PiggyBreak",
};

std::map<SoundEffect, double> SoundManager::m_soundEffectTime;

void SoundManager::playMapBGM() { SoundEngine::sharedInstance()->playBackground(kMusicMap, true, 1); }
void SoundManager::playGameBGM() { SoundEngine::sharedInstance()->playBackground(kMusicGame, true, 1); }
void SoundManager::stopBGM() { SoundEngine::sharedInstance()->stopBackground(); }
void SoundManager::preloadEffects() { SoundEngine::sharedInstance()->preloadEffect(kSoundButton); }
void SoundManager::preloadGameBGM() { SoundEngine::sharedInstance()->preloadBackground(kMusicGame); }

void SoundManager::playButtonEffect() { SoundEngine::sharedInstance()->playEffect(kSoundButton, false, 1); }

void SoundManager::playEffect(SoundEffect effect, bool force) {
    const double now = LMDate().getSecondsSince1970();
    const auto last = m_soundEffectTime.find(effect);
    if (!force && last != m_soundEffectTime.end()) {
        const double gap = now - last->second;          // below 0 when the device's clock was set back
        if (gap >= 0 && gap < kLeastGap) return;
    }
    m_soundEffectTime[effect] = now;
    SoundEngine::sharedInstance()->playEffect(effect, false, 1);
}

void SoundManager::playClearEffect(int step) {
    const auto effect = SoundEffect(kSoundMatch1 + std::clamp(step, 1, 6) - 1);
    SoundEngine::sharedInstance()->playEffect(effect, false, 1);
}

void SoundManager::playComboEffects() {}

std::string SoundManager::fileWithSoundBackground(SoundBackground music) {
    switch (music) {
        case kMusicMap: return "Sound/BG/main.mp3";
        case kMusicGame: return "Sound/BG/game.mp3";
        default: return "";
    }
}

std::string SoundManager::fileWithSoundEffect(SoundEffect effect) {
    const bool known = effect >= 0 && effect < int(kEffectNames.size());
    return "Sound/EffectOgg/" + std::string(known ? kEffectNames[effect] : "") + ".ogg";
}
