#pragma once

#include <cstdint>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

// One cell of a screw board.
class ScrewTilePos : public engine::Ref {
public:
    static ScrewTilePos* create(int row, int col) { return engine::finishCreate(new ScrewTilePos(row, col), true); }
    ScrewTilePos() = default;
    ScrewTilePos(int row, int col) : row(row), col(col) {}

    int getRow() const { return row; }
    void setRow(int value) { row = value; }
    int getCol() const { return col; }
    void setCol(int value) { col = value; }

private:
    int row = 0;
    int col = 0;
};

// Turns the row and column of a cell into one number: the key under which a board stores its holes and screws. A
// pattern key also contains the colour of a plank.
class ScrewGameKey {
public:
    static constexpr int kColumns = 180;        // twice the columns of a board; level files depend on it
    static constexpr int kColors = 24;

    static int getKey(int row, int col) { return int(int64_t(row) * kColumns + col); }
    static int getPatternKey(int row, int col, int color) {
        return int((int64_t(row) * kColumns + col) * kColors + color);
    }

    // x is the row, y the column, z the colour.
    static engine::Vec2 getRowCol(int key) { return {key / kColumns, key % kColumns}; }
    static engine::Vec3 getPatternRowColColor(int key) {
        return {key / kColors / kColumns, key / kColors % kColumns, key % kColors};
    }
};
