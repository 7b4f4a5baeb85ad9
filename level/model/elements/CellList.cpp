#include "level/model/elements/CellList.h"

#include <algorithm>

int CellList::find(int row, int col) const {
    const auto found = std::find_if(begin(), end(), [&](TilePos* cell) {
        return cell->getRow() == row && cell->getCol() == col;
    });
    return found == end() ? -1 : static_cast<int>(found - begin());
}

CellList CellList::copyCells() const {
    CellList copy;
    for (TilePos* cell : *this) copy.append(cell->getRow(), cell->getCol());
    return copy;
}
