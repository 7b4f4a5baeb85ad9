#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/LinkedCfg.h"

class TieCfg : public LinkedCfg {
public:
    virtual int getTieLevel() const { return level; }
    virtual void setTieLevel(int value) { level = value; }
};

// A light in a string of lights. Each hit lights it one step more. Once the whole string is at step 3, it is collected.
class TieData : public ClearableElementData {
public:
    static TieData* create(TieCfg* cfg) { return createWithCfg<TieData>(cfg); }
    TieData() : ElementData(kElementTie) { setCanClearByNearMatch(true); }
    void initWithCfg(TieCfg* cfg);

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override { return "GameElement/Light/light_3.png"; }
    TargetCollectType getGoal() const override { return kTargetTie; }
    bool countsNow() const override { return level == 3; }
    int getMaxedTargeted() const override { return isIdleOrHit() ? 3 - level : 0; }

    virtual int getTieLevel() const { return level; }
    virtual void setTieLevel(int value) { level = value; }

    const CellList& getAllLinkedPos() const { return links; }
    void removeLinkedTilePos(int row, int col) { links.removeCell(row, col); }

private:
    int level = 5;
    CellList links;
};
