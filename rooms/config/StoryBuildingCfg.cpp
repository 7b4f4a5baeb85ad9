#include "rooms/config/StoryBuildingCfg.h"

#include "framework/values/LMDictionary.h"

using namespace lumaro2d;

StoryBuildingCfg::StoryBuildingCfg(LMDictionary* dictionary)
    : type(StoryBuildingType(LMDictionary::tryToGetIntValue(dictionary, "Type"))),
      buildings(LMDictionary::tryToGetArrayValue(dictionary, "BuildingIDs")) {}
