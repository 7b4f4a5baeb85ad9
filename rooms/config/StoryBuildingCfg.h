#pragma once

#include "engine/base/Ref.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"

enum StoryBuildingType : int {};

// Stand-in with what the services need of this class, until its owner writes it.
class StoryBuildingCfg : public engine::Ref {
public:
    explicit StoryBuildingCfg(lumaro2d::LMDictionary* dictionary)
        : type(StoryBuildingType(lumaro2d::LMDictionary::tryToGetIntValue(dictionary, "Type"))) {
        auto* ids = lumaro2d::LMDictionary::tryToGetArrayValue(dictionary, "BuildingIDs");
        count = ids ? int(ids->count()) : 0;
    }
    StoryBuildingType getType() const { return type; }
    int getBuildingNum() const { return count; }

private:
    StoryBuildingType type;
    int count;
};
