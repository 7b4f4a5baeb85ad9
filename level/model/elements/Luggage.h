#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/HitsCfg.h"

class LuggageCfg : public HitsCfg {
public:
    virtual int getLuggageLevel() const { return level; }
    virtual void setLuggageLevel(int value) { level = value; }
};

// Stands in the way until its last hit collects it.
class LuggageData : public ClearableElementData {
public:
    static LuggageData* create(LuggageCfg* cfg) { return createWithCfg<LuggageData>(cfg); }
    LuggageData() : ElementData(kElementLuggage) { setCanClearByNearMatch(true); }
    void initWithCfg(LuggageCfg* cfg);

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override { return "GameElement/Luggage/luggage_1.png"; }
    TargetCollectType getGoal() const override { return kTargetLuggage; }
    bool countsNow() const override { return level == 1; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getLuggageLevel() const { return level; }
    virtual void setLuggageLevel(int value) { level = value; }

private:
    int level = 1;
};
