#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMArray;
}

// Stand-in with what the services need of this class, until its owner writes it.
class TreasureChallengeCfg : public engine::Ref {
public:
    TreasureChallengeCfg(lumaro2d::LMArray*, lumaro2d::LMArray*) {}
};
