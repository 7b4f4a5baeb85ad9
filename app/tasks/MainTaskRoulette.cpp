#include "app/tasks/MainTaskRoulette.h"

#include "engine/base/Clock.h"
#include "events/roulette/RouletteData.h"
#include "events/roulette/screen/RouletteAlert.h"
#include "services/ads/AdManager.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"

bool MainTaskRoulette::checkTaskEnable(MainLayerBase* layer) {
    if (!layer) return false;
    UserData* user = DataManager::currentUser();
    RouletteData* wheel = user->getRouletteData();
    return user->getVideoData()->ifShowVideoAD() && user->getUnlockLevel() > kRouletteUnlockLevel &&
           wheel->getTodayWatchVideoForRouletteTimesWithReset() < 1 && AdManager::isAdVideoCached(true) &&
           wheel->shouldAutoPopNow();
}

void MainTaskRoulette::run() {
    if (open(RouletteAlert::create())) {
        DataManager::currentUser()->getRouletteData()->setAutoPopTime(engine::Clock::now());
    }
}
