#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "rooms/config/PlayOrder.h"

namespace lumaro2d {
class LMDictionary;
}

// The kind of a group of buildings. Only the main story line is unlocked room by room.
enum StoryBuildingType : int {
    kStoryBuildingNone = 0,
    kStoryBuildingMain = 1,
};

// A group of buildings that are furnished one after another.
class StoryBuildingCfg : public engine::Ref {
public:
    explicit StoryBuildingCfg(lumaro2d::LMDictionary* dictionary);

    StoryBuildingType getType() const { return type; }
    const std::vector<int>& getAllBuildingID() const { return buildings.getAll(); }     // in play order
    int getBuildingNum() const { return buildings.getCount(); }
    bool isContainsBuilding(int id) const { return getIndexOfBuildingID(id) >= 0; }
    int getIndexOfBuildingID(int id) const { return buildings.getIndex(id); }           // -1 when absent

    // 0 when there is none.
    int getFirstBuildingID() const { return buildings.getFirst(); }
    int getLastBuildingID() const { return buildings.getLast(); }
    int getNextBuildingID(int id) const { return buildings.getNext(id); }
    bool isLastBuildingID(int id) const { return id == getLastBuildingID(); }

private:
    StoryBuildingType type = kStoryBuildingNone;
    PlayOrder buildings;
};
