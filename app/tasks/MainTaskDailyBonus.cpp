#include "app/tasks/MainTaskDailyBonus.h"

#include "engine/base/Clock.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/dailybonus/screen/DailyBonusAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

bool MainTaskDailyBonus::checkTaskEnable(MainLayerBase* layer) {
    return layer && DataManager::currentUser()->getDailyBonusData()->shouldAutoPopDailyBonusAlert();
}

void MainTaskDailyBonus::run() {
    if (open(DailyBonusAlert::create(true))) {
        DataManager::currentUser()->getDailyBonusData()->setLatestAutoPopDailyBonusTime(engine::Clock::now());
    }
}
