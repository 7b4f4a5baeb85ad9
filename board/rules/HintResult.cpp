#include "board/rules/HintResult.h"

#include <algorithm>

bool HintResult::containPos(int row, int col) const {
    return std::any_of(cells.begin(), cells.end(), [&](TilePos* cell) {
        return cell->getRow() == row && cell->getCol() == col;
    });
}
