#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

class BuildingData;
class StoryBuildingCfg;
enum StoryBuildingType : int;

// The player's buildings of one group, which are made when first asked for.
class StoryBuilding : public engine::Ref {
public:
    explicit StoryBuilding(StoryBuildingCfg* cfg);
    ~StoryBuilding() override;

    StoryBuildingCfg* getStoryBuildingCfg() const { return cfg; }
    StoryBuildingType getType() const { return type; }

    BuildingData* getBuildingData(int buildingID);          // null for a building of another group or of none
    const engine::Map<int, BuildingData*>& getAllBuildings();

private:
    engine::RefPtr<StoryBuildingCfg> cfg;
    StoryBuildingType type;
    engine::Map<int, BuildingData*> buildings;
};
