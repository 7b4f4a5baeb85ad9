#include "app/tasks/MainTaskUpdate.h"

#include "dialogs/EnvelopAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"

bool MainTaskUpdate::checkTaskEnable(MainLayerBase* layer) {
    return layer && DataManager::currentUser()->getUpdateData()->checkDisplayAutoPopupUpdateAlert();
}

void MainTaskUpdate::run() {
    if (open(EnvelopAlert::create(EnvelopAlert::kNewVersion))) {
        DataManager::currentUser()->getUpdateData()->didDisplayUpdateAlert();
    }
}
