#include "app/tasks/MainTaskNewRoom.h"

#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/NewRoomAlert.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

bool MainTaskNewRoom::checkTaskEnable(MainLayerBase* layer) {
    const auto* screen = dynamic_cast<BuildMainLayer*>(layer);
    const int room = DataManager::currentUser()->getStoryData()->getShowRoomNew();
    return screen && room != 0 && (!screen->getRoomData() || screen->getRoomData()->getID() != room);
}

void MainTaskNewRoom::run() { open(NewRoomAlert::create()); }
