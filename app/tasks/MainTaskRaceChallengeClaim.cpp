#include "app/tasks/MainTaskRaceChallengeClaim.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "race/screen/RaceUnlockAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

bool MainTaskRaceChallengeClaim::checkTaskEnable(MainLayerBase* layer) {
    const RaceRound* round = DataManager::currentUser()->getRaceChallenge()->getRaceRound();
    return layer && round && round->hasRewardToClaim();
}

MainTaskRaceChallengeClaim::~MainTaskRaceChallengeClaim() { MainTaskRaceChallengeClaim::clear(); }

void MainTaskRaceChallengeClaim::run() {
    if (checkTaskEnable(layer)) showRaceAlert(false);
    else complete();
}

// The chest comes while the dialog goes, so the task goes on until the chest has ended.
void MainTaskRaceChallengeClaim::raceAlertDidShowRewards(RaceRewardLayer* next) {
    letGo();
    rewards = next;
    rewards->claimedCallback = [this] { showRaceUnlockAlert(); };
}

void MainTaskRaceChallengeClaim::showRaceUnlockAlert() {
    RaceUnlockAlert* alert = RaceUnlockAlert::create(RaceUnlockAlert::getTypeToShow());
    if (alert && alert->getRaceUnlockType() == RaceUnlockAlert::kRaceUnlockOver) {
        alert->willDismissCallback = [](LMAlertBase*) { MainButtonLayer::notifyNeedRefresh(); };
    }
    open(alert);
}

void MainTaskRaceChallengeClaim::clear() {
    if (rewards) rewards->claimedCallback = nullptr;
    rewards = nullptr;
    MainTaskRaceDialogs::clear();
}
