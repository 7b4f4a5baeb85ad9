#include "rooms/progress/BuildingData.h"

#include "rooms/config/BuildingCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

BuildingData::BuildingData(BuildingCfg* cfg)
    : cfg(cfg), id(cfg ? cfg->getID() : 0), type(cfg ? cfg->getType() : kStoryBuildingNone) {}

BuildingData::~BuildingData() = default;

int BuildingData::getTotalRoomCount() const { return cfg ? cfg->getTotalRoomCount() : 0; }
int BuildingData::getIndexOfRoomID(int roomID) const { return cfg ? cfg->getIndexOfRoomID(roomID) : -1; }

RoomData* BuildingData::getRoom(int roomID) {
    if (getIndexOfRoomID(roomID) < 0) return nullptr;

    auto* story = DataManager::currentUser()->getStoryData();
    RefPtr<RoomData> room = story->getRoomData(roomID);
    if (!room) {
        auto* roomCfg = DataConfig::shareInstance()->getRoomCfg(roomID);
        if (!roomCfg) return nullptr;
        room = RefPtr<RoomData>::adopt(new RoomData(roomCfg));
        story->addRoom(room);
    }
    rooms.set(roomID, room);
    return room;
}

const Map<int, RoomData*>& BuildingData::getAllRooms() {
    if (!cfg) return rooms;
    for (int roomID : cfg->getAllRoomID()) {
        if (rooms.contains(roomID)) continue;
        if (auto* saved = DataManager::currentUser()->getStoryData()->getRoomData(roomID)) rooms.set(roomID, saved);
    }
    return rooms;
}

bool BuildingData::isAllRoomComplete() {
    auto* last = cfg ? getRoom(cfg->getLastRoomID()) : nullptr;
    return last && last->isRoomFinished();
}
