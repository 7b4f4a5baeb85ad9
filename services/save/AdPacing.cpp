// When the game itself brings ads to the player: the rules of the records that hold the counts.

#include <algorithm>

#include "engine/base/Clock.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/InterstitialADData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"

using namespace engine;

static constexpr double kDay = 86400;

int InterstitialADData::getInterstitialValue(LevelScene scene, int level, bool win) {
    int lowLevel, mediumLevel, highLevel;
    FirebaseConfig::getInterstitialAdLevels(lowLevel, mediumLevel, highLevel);
    int low, medium, high;
    if (win) {
        FirebaseConfig::getInterstitialAdWinValue(low, medium, high);
    } else {
        FirebaseConfig::getInterstitialAdFailValue(low, medium, high);
    }

    if (scene == kLevelSceneTreasure || level >= highLevel) return high;
    if (level >= mediumLevel) return medium;
    return level >= lowLevel ? low : 0;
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

bool VideoData::isOpen() { return DataManager::currentUser()->getUnlockLevel() >= kBeginLevelVideoPreBooster; }

bool VideoData::ifShowVideoAD() {
    return isOpen() && DataManager::sharedAppInfo()->isAdSuccessCached() && !AdManager::isAdDisabled();
}

bool AppInfo::shouldAutoPopupUMPConsent() {
    if (autoPopupConsentTimes > 3) return false;
    if (lastConsentDate > 0) {
        const double pause = autoPopupConsentTimes < 1 ? kDay : 3 * kDay;
        if (Clock::now() - lastConsentDate < pause) return false;
    }
    return AdManager::isUMPConsentRejectedAndReadyAgain();
}
