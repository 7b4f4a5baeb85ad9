#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/HitsCfg.h"

class StatueCfg : public HitsCfg {
public:
    virtual int getStatueLevel() const { return level; }
    virtual void setStatueLevel(int value) { level = value; }
};

// Breaks under direct hits only; matches next to it do nothing.
class StatueData : public ClearableElementData {
public:
    static StatueData* create(StatueCfg* cfg) { return createWithCfg<StatueData>(cfg); }
    StatueData() : ElementData(kElementStatue) {}
    void initWithCfg(StatueCfg* cfg);

    std::string getFrameName() const override;
    TargetCollectType getGoal() const override { return kTargetStatue; }
    bool countsNow() const override { return level == 1; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getStatueLevel() const { return level; }
    virtual void setStatueLevel(int value) { level = value; }

private:
    int level = 1;
};
