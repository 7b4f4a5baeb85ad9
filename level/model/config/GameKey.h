#pragma once

#include "engine/base/Geometry.h"

// Turns the row and column of a board cell into one number: the key of that cell in the maps of the model.
class GameKey {
public:
    // More columns than any board has, so the cell just beside a row never shares its key with a cell of another row.
    static constexpr int kColumns = 66;

    static int getKey(int row, int col) { return row * kColumns + col; }

    // x is the row, y the column.
    static engine::Vec2 getRowCol(int key) { return {key / kColumns, key % kColumns}; }
};
