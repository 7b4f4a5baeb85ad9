#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/LinkedCfg.h"

class BowCfg : public LinkedCfg {
public:
    virtual int getBowLevel() const { return level; }
    virtual void setBowLevel(int value) { level = value; }
};

// A bow loses a level with each hit. The last hit clears it and all bows that are linked to it.
class BowData : public ClearableElementData {
public:
    static BowData* create(BowCfg* cfg) { return createWithCfg<BowData>(cfg); }
    BowData() : ElementData(kElementBow) { setCanClearByNearMatch(true); }
    void initWithCfg(BowCfg* cfg);

    std::string getFrameName() const override;
    TargetCollectType getGoal() const override { return kTargetBow; }
    bool countsNow() const override { return level == 1; }
    int getMaxedTargeted() const override { return isIdleOrHit() ? level : 0; }

    virtual int getBowLevel() const { return level; }
    virtual void setBowLevel(int value) { level = value; }

    const CellList& getAllLinkedPos() const { return links; }
    void removeLinkedTilePos(int row, int col) { links.removeCell(row, col); }
    bool isBelongALine(const engine::Vector<TilePos*>& cells) const;    // whether it stands on one of the cells

private:
    int level = 5;
    CellList links;
};
