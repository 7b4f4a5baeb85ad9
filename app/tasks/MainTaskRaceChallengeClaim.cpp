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

// The chest with the prize appears while the dialog of the race closes. So the task stops waiting for the dialog, and
// goes on when the player has emptied the chest.
void MainTaskRaceChallengeClaim::raceAlertDidShowRewards(RaceRewardLayer* next) {
    releaseDialog();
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
