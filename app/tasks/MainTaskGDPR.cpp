#include "app/tasks/MainTaskGDPR.h"

#include "dialogs/GDPRAlert.h"
#include "rooms/progress/RoomData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

bool MainTaskGDPR::checkTaskEnable(MainLayerBase* layer) {
    const auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    return screen && screen->getRoomData() && screen->getRoomData()->getID() == 1 &&
           DataManager::currentUser()->getUnlockLevel() == 2 && !DataManager::sharedAppInfo()->isAcceptPrivacyConsent();
}

void MainTaskGDPR::run() { open(GDPRAlert::create()); }
