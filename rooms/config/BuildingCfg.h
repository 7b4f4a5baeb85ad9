#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// Stand-in with what the services need of this class, until its owner writes it.
class BuildingCfg : public engine::Ref {
public:
    BuildingCfg(int, lumaro2d::LMDictionary*) {}
};
