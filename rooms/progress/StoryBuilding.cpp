#include "rooms/progress/StoryBuilding.h"

#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "services/config/DataConfig.h"

using namespace engine;

StoryBuilding::StoryBuilding(StoryBuildingCfg* cfg) : cfg(cfg), type(cfg ? cfg->getType() : kStoryBuildingNone) {}
StoryBuilding::~StoryBuilding() = default;

BuildingData* StoryBuilding::getBuildingData(int buildingID) {
    if (auto* known = buildings.at(buildingID)) return known;
    if (!cfg || !cfg->isContainsBuilding(buildingID)) return nullptr;
    auto* buildingCfg = DataConfig::shareInstance()->getBuildingCfg(buildingID);
    if (!buildingCfg) return nullptr;
    buildings.set(buildingID, RefPtr<BuildingData>::adopt(new BuildingData(buildingCfg)));
    return buildings.at(buildingID);
}

const Map<int, BuildingData*>& StoryBuilding::getAllBuildings() {
    if (cfg) {
        for (int buildingID : cfg->getAllBuildingID()) getBuildingData(buildingID);
    }
    return buildings;
}
