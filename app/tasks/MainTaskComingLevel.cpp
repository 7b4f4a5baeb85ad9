#include "app/tasks/MainTaskComingLevel.h"

#include "app/mainscreen/MainLayerBase.h"
#include "dialogs/LevelComingAlert.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

bool MainTaskComingLevel::checkTaskEnable(MainLayerBase* layer) {
    return layer && layer->getMainSource() == kSourceWonLevel && DataManager::currentUser()->ifAllLevelPassed();
}

void MainTaskComingLevel::run() { open(LevelComingAlert::create(FirebaseConfig::isNewVersionAvailable(true))); }
