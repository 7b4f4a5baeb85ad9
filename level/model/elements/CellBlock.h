#pragma once

#include "engine/base/Vector.h"
#include "framework/values/LMVec2.h"

// Cells as points, x being the row and y the column.
using CellPoints = engine::Vector<lumaro2d::LMVec2*>;

// The rectangle of cells that a large piece covers; without rows or columns it covers none.
struct CellBlock {
    int row = 0, col = 0;           // its first cell
    int rows = 1, cols = 1;

    bool contains(int r, int c) const { return r >= row && r < row + rows && c >= col && c < col + cols; }
    CellPoints getCells() const;                            // row by row
};
