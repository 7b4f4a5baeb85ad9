#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "events/roulette/screen/RouletteAlert.h"
#include "events/roulette/screen/RouletteHelpLayer.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/MagicHatRankAlert.h"
#include "events/treasure/screen/RankDetailAlert.h"
#include "events/treasure/screen/TreasureChallengeAlert.h"
#include "events/treasure/screen/TreasureChallengeHelpLayer.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "framework/archive/LMCoder.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Loads a challenge that runs for three more days, as if from its file.
TreasureChallenge* openTreasure(int keys, int medals) {
    LMCoder* coder = LMCoder::create();
    coder->encodeBoolForKey(true, TreasureChallenge::kCoderKeyIsOpen);
    coder->encodeDoubleForKey(Clock::now() + 3 * 86400 + 20000, TreasureChallenge::kCoderKeyEndDate);
    DataManager::currentUser()->setUnlockLevel(DataConfig::shareInstance()->getTotalLevelNum() + 1);
    TreasureChallenge* treasure = DataManager::currentUser()->getTreasureChallenge();
    treasure->initWithCoder(coder);
    treasure->rewardKey(keys);
    treasure->rewardMedal(medals);
    return treasure;
}

Node* showRoom(bool withDoor) {
    openTreasure(3, 4);
    return TreasureChallengeLayer::create(kSourceButton, withDoor);
}
}  // namespace

std::vector<ScreenEntry> getEventScreens() {
    return {
        {"DailyBonusAlert", [] { return DailyBonusAlert::create(false); }},
        {"RouletteAlert", [] { return RouletteAlert::create(); }},
        {"RouletteHelpLayer", [] { return RouletteHelpLayer::create(); }},
        {"TreasureChallengeLayer", [] { return showRoom(false); }},
        {"TreasureChallengeLayer:door", [] { return showRoom(true); }},
        {"TreasureChallengeAlert", [] { return TreasureChallengeAlert::create(); }},
        {"TreasureChallengeHelpLayer", [] { return TreasureChallengeHelpLayer::create(); }},
        {"MagicHatRankAlert", [] {
             openTreasure(0, 14);
             return MagicHatRankAlert::create();
         }},
        {"RankDetailAlert", [] {
             openTreasure(0, 14)->synCupLevel();
             return RankDetailAlert::create();
         }},
    };
}
