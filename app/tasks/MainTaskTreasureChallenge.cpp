#include "app/tasks/MainTaskTreasureChallenge.h"

#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/screen/MagicHatRankAlert.h"
#include "events/treasure/screen/TreasureChallengeLayer.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

static TreasureChallenge* getTreasure() { return DataManager::currentUser()->getTreasureChallenge(); }

static bool isOver() { return getTreasure()->isOpen() && getTreasure()->isExpired(); }

static TreasureChallengeLayer* getRoom(MainLayerBase* layer) { return dynamic_cast<TreasureChallengeLayer*>(layer); }

bool MainTaskTreasureChallenge::checkTaskEnable(MainLayerBase* layer) {
    TreasureChallenge* treasure = getTreasure();
    return getRoom(layer) && (treasure->getKeyNum() > treasure->getKeyNumDisplay() || treasure->isBoxFinished() ||
                              treasure->getMedalNum() > treasure->getMedalCupItemNumDisplay() || isOver());
}

// Usually the task completes while the keys and medals are still flying. It only waits for them if a full box or the
// end of the challenge follows.
void MainTaskTreasureChallenge::run() {
    TreasureChallengeLayer* room = getRoom(layer);
    if (!room) return complete();
    TreasureChallenge* treasure = getTreasure();
    const int keys = treasure->getKeyNum() - treasure->getKeyNumDisplay();
    const int medals = treasure->getMedalNum() - treasure->getMedalCupItemNumDisplay();
    const float medalDelay = keys >= 1 ? 0.3f : 0;
    const bool over = isOver();
    boxWaits = treasure->isBoxFinished();
    const bool waits = boxWaits || over;

    if (medals >= 1) room->playMedalCollectAnim(medals, medalDelay);
    if (keys >= 1) room->playKeyCollectAnim(keys);
    else if (boxWaits) openChallengeBox();
    if (medals < 1 && !boxWaits && over) return checkEndCupChallenge();
    if (waits) return;
    rewardDelay = medalDelay + 0.3f;
    normalDelay = medalDelay + 1;
    complete();
}

void MainTaskTreasureChallenge::onTreasureChallengeLayerDidCollectKey() {
    if (boxWaits) openChallengeBox();
}

// The medals from a box may land after the dialog of the cup has opened.
void MainTaskTreasureChallenge::onTreasureChallengeLayerDidCollectMedal() {
    if (!boxWaits && !dialog) checkEndCupChallenge();
}

void MainTaskTreasureChallenge::onTreasureChallengeLayerOpenBoxCompleted() {
    boxWaits = false;
    checkEndCupChallenge();
}

void MainTaskTreasureChallenge::openChallengeBox() {
    if (getTreasure()->isBoxFinished()) return getRoom(layer)->openTreasureBox(true);
    boxWaits = false;
    checkEndCupChallenge();
}

void MainTaskTreasureChallenge::checkEndCupChallenge() {
    if (isOver() && !getTreasure()->isClaimedCupReward()) return openChallenegCup();
    if (isOver()) endUnlessActive();
    complete();
}

void MainTaskTreasureChallenge::openChallenegCup() { open(MagicHatRankAlert::create()); }

void MainTaskTreasureChallenge::dialogDidDismiss(LMAlertBase*) {
    endUnlessActive();
    complete();
}

void MainTaskTreasureChallenge::endUnlessActive() {
    if (getTreasure()->isOpenAndActive()) return;
    exitClearsAll = true;
    getRoom(layer)->endTreasureChallenge();
}
