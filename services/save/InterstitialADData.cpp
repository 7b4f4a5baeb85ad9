#include "services/save/InterstitialADData.h"

#include <algorithm>

#include "framework/archive/LMCoder.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/ChangeField.h"

using namespace lumaro2d;

void InterstitialADData::encodeWithCoder(LMCoder* coder) {
    if (value > 0) coder->encodeIntForKey(value, "1");
}

void InterstitialADData::initWithCoder(LMCoder* coder) { value = coder->decodeIntForKey("1"); }

void InterstitialADData::reset() { changeField(this, value, 0); }

// Pacing

int InterstitialADData::getInterstitialValue(LevelScene scene, int level, bool win) {
    int lowLevel, mediumLevel, highLevel;
    FirebaseConfig::getInterstitialAdLevels(lowLevel, mediumLevel, highLevel);
    int low, medium, high;
    if (win) {
        FirebaseConfig::getInterstitialAdWinValue(low, medium, high);
    } else {
        FirebaseConfig::getInterstitialAdFailValue(low, medium, high);
    }

    const int points = scene == kLevelSceneTreasure || level >= highLevel ? high
                     : level >= mediumLevel                               ? medium
                     : level >= lowLevel                                  ? low
                                                                          : 0;
    return std::min(points, 100);                           // 100 points make an ad due, so more are of no use
}

void InterstitialADData::addInterstitialValue(LevelScene scene, int level, bool win) {
    const int points = getInterstitialValue(scene, level, win);
    if (points > 0) {
        value += points;
        dataChanged();
    }

    if (prepared || level >= kGameTotalLevelNum) return;
    const int next = std::max(getInterstitialValue(scene, level + 1, true),
                              getInterstitialValue(scene, level + 1, false));
    if (value + next < 100) return;
    prepared = true;
    AdManager::prepareInterstitial();
}
