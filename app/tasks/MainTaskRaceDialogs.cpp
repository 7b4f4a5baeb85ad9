#include "app/tasks/MainTaskRaceDialogs.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "level/model/config/LevelData.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "race/screen/RaceChallengeAlertBase.h"
#include "race/screen/RaceRewardLayer.h"
#include "race/screen/RaceUnlockAlert.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

void MainTaskRaceDialogs::showRaceAlert(bool start) {
    RaceChallengeAlertBase* alert = MainLayerBase::createRaceAlert();
    if (alert && start) alert->needStartAction();
    if (alert) {
        alert->rewardLayerCallback = [this](LMAlertBase*, RaceRewardLayer* rewards) { raceAlertDidShowRewards(rewards); };
    }
    open(alert);
}

void MainTaskRaceDialogs::joinNextRace() {
    getRace()->joinNextRace();
    MainButtonLayer::notifyNeedRefresh();
    if (!getRace()->isInRaceRound()) return complete();
    getRace()->save(true);
    showRaceAlert(true);
}

void MainTaskRaceDialogs::dialogDidDismiss(LMAlertBase* gone) {
    const auto* race = dynamic_cast<RaceChallengeAlertBase*>(gone);
    if (race && race->getButtonTag() == RaceChallengeAlertBase::kTagPlay) return showLevelBeginAlert();
    const auto* unlock = dynamic_cast<RaceUnlockAlert*>(gone);
    const bool goesOn = unlock && unlock->getPressedButton() == RaceUnlockAlert::kPressedStart &&
                        unlock->getRaceUnlockType() != RaceUnlockAlert::kRaceUnlockOver;
    if (goesOn && getRace()->isOpenAndActive()) return joinNextRace();
    const auto* level = dynamic_cast<BeginLevelAlert*>(gone);
    const bool startsRace = level && level->needShowStartRace();
    MainLayerBase* const screen = layer;
    complete();
    if (startsRace) screen->startAndShowNextRaceRound();
}

void MainTaskRaceDialogs::showLevelBeginAlert() {
    UserData* user = DataManager::currentUser();
    LevelData* level = nullptr;
    if (dynamic_cast<TreasureChallengeLayer*>(layer)) {
        TreasureChallenge* treasure = user->getTreasureChallenge();
        if (treasure->isOpen() && !treasure->isExpired()) level = treasure->getLevel();
    } else if (user->getUnlockLevel() <= kGameTotalLevelNum) {
        level = LevelData::create(user->getUnlockLevel(), kLevelSceneMain);
    }
    open(level ? BeginLevelAlert::create(level, false) : nullptr, LMAlertBase::Animation::Pop);
}
