#pragma once

#include <vector>

#include "content/tool/levels/Shape.h"

namespace content {

// Where a cell stands on its board. A cell and its mirror image on the other side have the same place, so that patterns
// come out symmetric.
struct Place {
    int row;                // from the top
    int rise;               // from the bottom
    int fromMiddleCol;      // 0 for the one or two columns in the middle
    int fromMiddleRow;      // 0 for the one or two rows in the middle
    int fromSide;           // columns from the nearer side of the board
    int depth;              // 1 at the edge of the shape, more further in

    Place(const Shape& shape, Cell cell);
};

// Whether a pattern has a piece at a place. Patterns look designed and not random: rings, crosses, columns, a heap.
using Pattern = bool (*)(const Place& place);

const std::vector<Pattern>& getPatterns();

}  // namespace content
