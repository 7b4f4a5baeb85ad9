#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/PlainCfg.h"

class DuckCfg : public PlainCfg {};

// The board collects it when water reaches a cell next to it. It doesn't fall, and it can't be hit or swapped.
class DuckData : public ClearableElementData {
public:
    static DuckData* create(DuckCfg* cfg) { return createWithCfg<DuckData>(cfg); }
    DuckData() : ElementData(kElementDuck) { setCanClear(false); }

    std::string getFrameName() const override { return "GameElement/Duck/duck.png"; }
    TargetCollectType getGoal() const override { return kTargetDuck; }
};
