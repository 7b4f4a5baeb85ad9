#include "app/tasks/MainTaskRaceChallengeUnlock.h"

#include "app/mainscreen/MainButtonLayer.h"
#include "race/RaceChallenge.h"
#include "race/screen/RaceUnlockAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace lumaro2d;

static RaceChallenge* getRace() { return DataManager::currentUser()->getRaceChallenge(); }

bool MainTaskRaceChallengeUnlock::checkTaskEnable(MainLayerBase*) {
    return RaceChallenge::isConfigEnable() && RaceChallenge::isLevelReadyToOpen() && !getRace()->isOpen();
}

bool MainTaskRaceChallengeUnlock::isEmpty() { return getRace()->isInCoolTime(); }

void MainTaskRaceChallengeUnlock::run() {
    if (!layer) return complete();
    getRace()->checkOpen();
    if (!getRace()->isOpen() || getRace()->isExpired() || getRace()->isInRaceRound()) return complete();
    RaceUnlockAlert* alert = RaceUnlockAlert::create(RaceUnlockAlert::kRaceUnlockStart);
    if (alert) alert->didShowCallback = [](LMAlertBase*) { MainButtonLayer::notifyNeedRefresh(); };
    open(alert);
}
