#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}

// Stand-in with what the services need of this class, until its owner writes it.
class RoomCfg : public engine::Ref {
public:
    RoomCfg(int, lumaro2d::LMDictionary*) {}
};
