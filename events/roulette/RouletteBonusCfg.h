#pragma once

#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMArray;
}

// Stand-in with what the services need of this class, until its owner writes it.
class RouletteBonusCfg : public engine::Ref {
public:
    static RouletteBonusCfg* createWithCfg(lumaro2d::LMArray*) { return engine::finishCreate(new RouletteBonusCfg(), true); }
};
