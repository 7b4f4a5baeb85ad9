#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

class BuildingCfg;
class RoomData;
enum StoryBuildingType : int;

// The player's rooms in one building, which are created when first asked for.
class BuildingData : public engine::Ref {
public:
    explicit BuildingData(BuildingCfg* cfg);
    ~BuildingData() override;

    BuildingCfg* getBuildingCfg() const { return cfg; }
    StoryBuildingType getType() const { return type; }
    int getID() const { return id; }
    int getTotalRoomCount() const;
    int getIndexOfRoomID(int roomID) const;                 // -1 when absent

    RoomData* getRoom(int roomID);                          // saved or fresh; null for a room without configuration
    const engine::Map<int, RoomData*>& getAllRooms();       // the saved ones and those made since
    bool isAllRoomComplete();                               // whether the last room is finished

private:
    engine::RefPtr<BuildingCfg> cfg;
    int id;
    StoryBuildingType type;
    engine::Map<int, RoomData*> rooms;
};
