#pragma once

#include "level/model/elements/CellBlock.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A container that covers two by two cells, its own one being the first, and gives way piece by piece.
class TwoByTwoCfg : public ElementCfg {
public:
    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;
};

class TwoByTwoData : public ClearableElementData {
public:
    TwoByTwoData() { setCanClearByNearMatch(true); }

    // A full-screen clear hits it in each of its cells.
    bool containLastClearByFullScreen(ClearableElementData* source, int key) const override;

    CellPoints getOccupiedTiles() const;
    bool isOccupyTile(int row, int col) const;
};
