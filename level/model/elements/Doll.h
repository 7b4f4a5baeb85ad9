#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A doll in a level: "l207" has a lock of level 2.
class DollCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;
};

// Falls with the candies and is collected where it leaves the board. Only its lock can be hit.
class DollData : public MoveableElementData, public ClearableElementData {
public:
    static DollData* create(DollCfg* cfg) { return createWithCfg<DollData>(cfg); }
    DollData() : ElementData(kElementDoll) { setCanClear(false); }

    std::string getFrameName() const override { return "GameElement/Doll/doll.png"; }
    TargetCollectType getGoal() const override { return kTargetDoll; }
};
