#include "app/mainscreen/MainButtonLayer.h"
#include "app/mainscreen/MainLayerBase.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "race/screen/RaceChallengeAirshipAlert.h"
#include "race/screen/RaceChallengeMotorAlert.h"
#include "race/screen/RaceRewardLayer.h"
#include "race/screen/RaceUnlockAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

// A lost round whose end the player hasn't watched yet is shown before the next one is offered.
void MainLayerBase::pressRace() {
    RaceChallenge* race = getRace();
    if (!race->isOpen()) return;
    const RaceRound* round = race->getRaceRound();
    const bool lostUnseen = round && round->isFinished() && !round->isWin() && !round->isSynedAlert();
    if (race->isInRaceRound() || lostUnseen) showInRaceRoundAlert(false);
    else showRaceUnlockAlert();
}

RaceChallengeAlertBase* MainLayerBase::createRaceAlert() {
    if (getRace()->getRaceChallengeType() == kRaceAirship) return RaceChallengeAirshipAlert::create();
    return RaceChallengeMotorAlert::create();
}

void MainLayerBase::showInRaceRoundAlert(bool start) {
    RaceChallengeAlertBase* alert = createRaceAlert();
    if (!alert) return;
    if (start) alert->needStartAction();
    alert->didDismissCallback = [this](LMAlertBase* gone) { raceChallengeAlertDidDismiss(gone); };
    alert->rewardLayerCallback = [this](LMAlertBase* gone, RaceRewardLayer* rewards) {
        raceChallengeAlertDidDismissWithAlert(gone, rewards);
    };
    alert->showInNode(this);
}

void MainLayerBase::raceChallengeAlertDidDismiss(LMAlertBase* alert) {
    const auto* race = dynamic_cast<RaceChallengeAlertBase*>(alert);
    if (!race) return;
    if (race->getButtonTag() == RaceChallengeAlertBase::kTagPlay) return quickPlayAction();
    if (race->getButtonTag() != RaceChallengeAlertBase::kTagResult) return;
    const RaceRound* round = getRace()->getRaceRound();
    if (getRace()->isFinished() || (round && round->isFinished())) showRaceUnlockAlert();
}

void MainLayerBase::raceChallengeAlertDidDismissWithAlert(LMAlertBase*, RaceRewardLayer* rewards) {
    if (rewards) rewards->claimedCallback = [this] { didClaimRaceRewards(); };
}

void MainLayerBase::didClaimRaceRewards() { showRaceUnlockAlert(); }

void MainLayerBase::showRaceUnlockAlert() {
    RaceUnlockAlert* alert = RaceUnlockAlert::create(RaceUnlockAlert::getTypeToShow());
    if (!alert) return;
    if (alert->getRaceUnlockType() == RaceUnlockAlert::kRaceUnlockOver) {
        alert->willDismissCallback = [this](LMAlertBase* gone) { updateRaceItemStatus(gone); };
    } else {
        alert->didDismissCallback = [this](LMAlertBase* gone) { raceUnlockAlertDidDismiss(gone); };
    }
    alert->showInNode(this);
}

void MainLayerBase::updateRaceItemStatus(LMAlertBase*) { MainButtonLayer::notifyNeedRefresh(); }

void MainLayerBase::raceUnlockAlertDidDismiss(LMAlertBase* alert) {
    const auto* unlock = dynamic_cast<RaceUnlockAlert*>(alert);
    if (unlock && unlock->getPressedButton() == RaceUnlockAlert::kPressedStart) pressStartOnRaceUnlockAlert();
    MainButtonLayer::notifyNeedRefresh();
}

void MainLayerBase::pressStartOnRaceUnlockAlert() {
    if (getRace()->isFinished()) showRaceUnlockAlert();
    else startAndShowNextRaceRound();
}

void MainLayerBase::startAndShowNextRaceRound() {
    RaceChallenge* race = getRace();
    if (!race->isOpen()) return;
    race->joinNextRace();
    MainButtonLayer::notifyNeedRefresh();
    if (race->isInRaceRound()) showInRaceRoundAlert(true);
}
