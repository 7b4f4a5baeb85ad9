#include "app/tasks/MainTaskPropUnlock.h"

#include "app/mainscreen/MainLayerBase.h"
#include "services/config/DataConfig.h"
#include "services/config/PropCfg.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyPropAlert.h"

// The booster that the player's level unlocks; 0 if there is none. Only counts boosters that are used during a level.
static BoostID findUnlocked() {
    constexpr int kFirstInLevel = 4;
    const int level = DataManager::currentUser()->getUnlockLevel();
    for (const auto& [id, prop] : DataConfig::shareInstance()->getAllPropCfgs()) {
        if (prop->getBoostID() >= kFirstInLevel && prop->getUnlockLevel() == level) return prop->getBoostID();
    }
    return BoostID(0);
}

bool MainTaskPropUnlock::checkTaskEnable(MainLayerBase* layer) {
    return layer && layer->getMainSource() == kSourceWonLevel && findUnlocked();
}

void MainTaskPropUnlock::run() {
    if (!checkTaskEnable(layer)) return complete();
    open(BuyPropAlert::create(findUnlocked(), true, 1));
}
