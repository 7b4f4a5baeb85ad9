#pragma once

#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
}

// Stand-in with what the services need of this class, until its owner writes it.
class DailyBonusCfg : public engine::Ref {
public:
    static DailyBonusCfg* createWithCfg(lumaro2d::LMDictionary*) { return engine::finishCreate(new DailyBonusCfg(), true); }
};
