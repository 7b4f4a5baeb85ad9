#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "rooms/config/PlayOrder.h"

namespace lumaro2d {
class LMDictionary;
}
enum StoryBuildingType : int;

// One building and the rooms in it. Rooms are numbered across all buildings.
class BuildingCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyBuildingID = "ID";      // only in source files; packed ones use it as the key

    BuildingCfg(int buildingID, lumaro2d::LMDictionary* dictionary);

    StoryBuildingType getType() const { return type; }
    int getID() const { return id; }
    const std::vector<int>& getAllRoomID() const { return rooms.getAll(); }     // in play order
    int getTotalRoomCount() const { return rooms.getCount(); }
    int getIndexOfRoomID(int roomID) const { return rooms.getIndex(roomID); }   // -1 when absent

    // 0 when there is none.
    int getFirstRoomID() const { return rooms.getFirst(); }
    int getLastRoomID() const { return rooms.getLast(); }
    int getNextRoomID(int roomID) const { return rooms.getNext(roomID); }
    bool isLastRoomID(int roomID) const { return roomID == getLastRoomID(); }

private:
    StoryBuildingType type;
    int id;
    PlayOrder rooms;
};
