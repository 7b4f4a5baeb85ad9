#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "race/screen/RaceChallengeAirshipAlert.h"
#include "race/screen/RaceChallengeHelpLayer.h"
#include "race/screen/RaceChallengeMotorAlert.h"
#include "race/screen/RaceRewardLayer.h"
#include "race/screen/RaceUnlockAlert.h"
#include "rooms/view/BuildResManager.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Loads an event of this variant that has just begun, as if from its file.
RaceChallenge* openRace(RaceChallengeType type) {
    LMCoder* coder = LMCoder::create();
    coder->encodeIntForKey(type, RaceChallenge::kCoderKeyOpenType);
    coder->encodeDoubleForKey(Clock::now(), RaceChallenge::kCoderKeyBeginDate);
    coder->encodeDoubleForKey(Clock::now() + RaceChallenge::kEventDuration, RaceChallenge::kCoderKeyEndDate);
    DataManager::currentUser()->setUnlockLevel(100);
    RaceChallenge* race = DataManager::currentUser()->getRaceChallenge();
    race->initWithCoder(coder);
    return race;
}

// Joins the first round and wins so many levels in it.
RaceRound* startRace(RaceChallengeType type, int won) {
    RaceChallenge* race = openRace(type);
    race->joinNextRace();
    for (int i = 0; i < won; ++i) race->getRaceRound()->levelEnded(false, true);
    return race->getRaceRound();
}

// The dialog of a race. All racers move from the start to their places, since the dialog is shown for the first time.
template <class Alert>
Alert* showRace(RaceChallengeType type, int won) {
    startRace(type, won);
    return Alert::create();
}

constexpr int kAllLevels = 100;
}  // namespace

std::vector<ScreenEntry> getRaceScreens() {
    using enum RaceUnlockAlert::RaceUnlockType;
    const auto showUnlock = [](RaceChallengeType type, RaceUnlockAlert::RaceUnlockType kind) {
        return [=] {
            if (kind == kRaceUnlockStart) openRace(type);
            else startRace(type, kind == kRaceUnlockWin ? kAllLevels : 0);
            return RaceUnlockAlert::create(kind);
        };
    };
    return {
        {"RaceChallengeAirshipAlert", [] { return showRace<RaceChallengeAirshipAlert>(kRaceAirship, 4); }},
        {"RaceChallengeAirshipAlert:start",
         [] { return showRace<RaceChallengeAirshipAlert>(kRaceAirship, 0)->needStartAction(); }},
        {"RaceChallengeAirshipAlert:won", [] { return showRace<RaceChallengeAirshipAlert>(kRaceAirship, kAllLevels); }},
        {"RaceChallengeMotorAlert", [] { return showRace<RaceChallengeMotorAlert>(kRaceMotor, 4); }},
        {"RaceChallengeMotorAlert:start",
         [] { return showRace<RaceChallengeMotorAlert>(kRaceMotor, 0)->needStartAction(); }},
        {"RaceChallengeHelpLayer", [] {
             openRace(kRaceAirship);
             return RaceChallengeHelpLayer::create();
         }},
        {"RaceRewardLayer", [] {
             BuildResManager::sharedInstance()->loadBasicResource();
             return RaceRewardLayer::create(startRace(kRaceAirship, kAllLevels));
         }},
        {"RaceUnlockAlert", showUnlock(kRaceAirship, kRaceUnlockStart)},
        {"RaceUnlockAlert:win", showUnlock(kRaceAirship, kRaceUnlockWin)},
        {"RaceUnlockAlert:motor", showUnlock(kRaceMotor, kRaceUnlockFail)},
        {"RaceUnlockAlert:over", showUnlock(kRaceMotor, kRaceUnlockOver)},
    };
}
