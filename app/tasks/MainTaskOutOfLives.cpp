#include "app/tasks/MainTaskOutOfLives.h"

#include "app/mainscreen/MainLayerBase.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "store/dialogs/BuyLivesAlert.h"

bool MainTaskOutOfLives::checkTaskEnable(MainLayerBase* layer) {
    constexpr int kFirstLevel = 3;
    if (!layer || (layer->getMainSource() != kSourceLeftLevel && layer->getMainSource() != kSourceLostLevel)) return false;
    UserData* user = DataManager::currentUser();
    return user->getUnlockLevel() >= kFirstLevel && user->getLivesData()->isEmptyReal();
}

void MainTaskOutOfLives::run() { open(BuyLivesAlert::create("BuildMainLayer_AutoPop")); }
