#pragma once

#include "engine/base/Ref.h"

namespace lumaro2d {
class LMArray;
}

// Stand-in with what the services need of this class, until its owner writes it.
class CatClimberBoxCfg : public engine::Ref {
public:
    explicit CatClimberBoxCfg(lumaro2d::LMArray*) {}
};
