#include "level/model/elements/CellBlock.h"

CellPoints CellBlock::getCells() const {
    CellPoints cells;
    for (int r = row; r < row + rows; ++r) {
        for (int c = col; c < col + cols; ++c) cells.add(lumaro2d::LMVec2::create(r, c));
    }
    return cells;
}
