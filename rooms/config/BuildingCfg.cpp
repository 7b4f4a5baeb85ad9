#include "rooms/config/BuildingCfg.h"

#include "framework/values/LMDictionary.h"

using namespace lumaro2d;

BuildingCfg::BuildingCfg(int buildingID, LMDictionary* dictionary)
    : type(StoryBuildingType(LMDictionary::tryToGetIntValue(dictionary, "Type"))), id(buildingID),
      rooms(LMDictionary::tryToGetArrayValue(dictionary, "Rooms")) {}
