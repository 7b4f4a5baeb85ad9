#pragma once

#include "level/model/elements/CellBlock.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A container that covers two by two cells and is emptied piece by piece. Its row and column are those of the upper
// left cell.
class TwoByTwoCfg : public ElementCfg {
public:
    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;
};

class TwoByTwoData : public ClearableElementData {
public:
    TwoByTwoData() { setCanClearByNearMatch(true); }

    // True only when the clear has hit the cell `key`: a full-screen clear hits each of the four cells once.
    bool containLastClearByFullScreen(ClearableElementData* source, int key) const override;

    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;
};
