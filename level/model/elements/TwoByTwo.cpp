#include "level/model/elements/TwoByTwo.h"

using lumaro2d::LMVec2;

namespace {

CellPoints getTiles(int row, int col) {
    CellPoints tiles;
    tiles.add(LMVec2::create(row + 1, col));
    tiles.add(LMVec2::create(row, col + 1));
    tiles.add(LMVec2::create(row, col));
    tiles.add(LMVec2::create(row + 1, col + 1));
    return tiles;
}

}  // namespace

CellPoints TwoByTwoCfg::getOccupiedTiles() const { return getTiles(getRow(), getCol()); }

bool TwoByTwoCfg::isOccupyTile(int row, int col) const {
    return CellBlock{getRow(), getCol(), 2, 2}.contains(row, col);
}

bool TwoByTwoData::containLastClearByFullScreen(ClearableElementData* source, int key) const {
    return wasHitByFullScreenAt(source, key);
}

CellPoints TwoByTwoData::getOccupiedTiles() const { return getTiles(getRow(), getCol()); }

bool TwoByTwoData::isOccupyTile(int row, int col) const {
    return CellBlock{getRow(), getCol(), 2, 2}.contains(row, col);
}
