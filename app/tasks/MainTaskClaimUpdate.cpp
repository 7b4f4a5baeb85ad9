#include "app/tasks/MainTaskClaimUpdate.h"

#include "dialogs/EnvelopAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"

bool MainTaskClaimUpdate::checkTaskEnable(MainLayerBase* layer) {
    return layer && DataManager::currentUser()->getUpdateData()->checkDisplayRewardAlert();
}

void MainTaskClaimUpdate::run() { open(EnvelopAlert::create(EnvelopAlert::kUpdateReward)); }
