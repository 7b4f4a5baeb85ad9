#pragma once

#include "level/model/elements/CellList.h"
#include "level/model/elements/ElementCfg.h"

// A piece that acts on other cells. A level can put the cells that it prefers in front of its code: "0102|0203|".
class TargetAreaCfg : public ElementCfg {
public:
    const CellList& getAllTargetPos() const { return targets; }
    bool containPos(int row, int col) const { return targets.has(row, col); }
    void addTargetTilePos(int row, int col) { targets.append(row, col); }
    void removeTargetTilePos(int row, int col) { targets.removeCell(row, col); }

protected:
    CellList targets;
};
