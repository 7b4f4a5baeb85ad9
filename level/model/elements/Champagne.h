#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/MoveableElementData.h"
#include "level/model/elements/PlainCfg.h"

class ChampagneCfg : public PlainCfg {};

// A bottle that falls like a candy and flies into an open champagne box. Only full boxes count for the goal.
class ChampagneData : public MoveableElementData, public ClearableElementData {
public:
    static ChampagneData* create(ChampagneCfg* cfg) { return createWithCfg<ChampagneData>(cfg); }
    ChampagneData() : ElementData(kElementChampagne) { setCanClearByNearMatch(true); }

    std::string getFrameName() const override { return "GameElement/Champagne/champagne.png"; }
    TargetCollectType getMissileGoal() const override { return kTargetChampagneBox; }
};
