#pragma once

#include "engine/base/Vector.h"
#include "level/model/config/TilePos.h"

// An ordered list of cells that belongs to a piece: the road of a car, the cells of linked pieces, the targets that a
// piece prefers, or the cells that it covers.
class CellList : public engine::Vector<TilePos*> {
public:
    int find(int row, int col) const;               // the first such cell; -1 when there is none
    bool has(int row, int col) const { return find(row, col) >= 0; }

    void append(int row, int col) { add(TilePos::create(row, col)); }
    void appendOnce(int row, int col) { if (!has(row, col)) append(row, col); }
    void removeCell(int row, int col) { removeAt(find(row, col)); }

    CellList copyCells() const;                     // also copies the `TilePos` objects
};
