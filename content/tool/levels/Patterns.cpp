#include "content/tool/levels/Patterns.h"

#include <algorithm>
#include <cstdlib>

namespace content {

Place::Place(const Shape& shape, Cell cell)
    : row(cell.row), rise(shape.getRows() - 1 - cell.row), side(std::abs(2 * cell.col - (shape.getCols() - 1)) / 2),
      height(std::abs(2 * cell.row - (shape.getRows() - 1)) / 2),
      flank(std::min(cell.col, shape.getCols() - 1 - cell.col)), depth(shape.getDepth(cell)) {}

const std::vector<Pattern>& getPatterns() {
    static const std::vector<Pattern> patterns = {
        [](const Place& p) { return p.depth == 1; },                                // along the edge
        [](const Place& p) { return p.depth == 2; },                                // a ring
        [](const Place& p) { return p.depth >= 3; },                                // the core
        [](const Place& p) { return p.side == 0 || p.height == 0; },                // a cross
        [](const Place& p) { return p.side == p.height; },                          // the diagonals
        [](const Place& p) { return p.side + p.height == 2; },                      // diamonds
        [](const Place& p) { return p.side + p.height == 3; },
        [](const Place& p) { return p.side + p.height == 4; },
        [](const Place& p) { return p.side + p.height <= 1; },
        [](const Place& p) { return p.side % 2 == 1; },                             // columns
        [](const Place& p) { return p.side % 3 == 2; },
        [](const Place& p) { return p.side == 2; },
        [](const Place& p) { return p.flank == 0; },                                // side walls
        [](const Place& p) { return p.flank <= 1; },
        [](const Place& p) { return p.side == 0; },
        [](const Place& p) { return p.side <= 1; },
        [](const Place& p) { return p.rise == 0; },                                 // floors
        [](const Place& p) { return p.rise <= 1; },
        [](const Place& p) { return p.rise <= 2; },
        [](const Place& p) { return p.rise % 2 == 0 && p.row > 2; },
        [](const Place& p) { return p.height == 0; },                               // a belt
        [](const Place& p) { return p.height <= 1 && p.flank > 0; },
        [](const Place& p) { return (p.row + p.side) % 2 == 0; },                   // a chessboard
        [](const Place& p) { return (p.row + p.side) % 2 == 0 && p.rise <= 3; },
        [](const Place& p) { return p.row % 2 == 1 && p.side % 2 == 1; },           // dots
        [](const Place& p) { return p.row % 2 == 1 && p.side % 2 == 0; },
        [](const Place& p) { return p.row % 3 == 2 && p.side % 3 == 2; },
        [](const Place& p) { return p.rise + p.side <= 3; },                        // a heap in the middle
        [](const Place& p) { return p.rise + p.side <= 4; },
        [](const Place& p) { return p.rise + p.flank <= 2; },                       // heaps in the corners
        [](const Place& p) { return p.rise + p.flank <= 3; },
        [](const Place& p) { return p.rise == p.side + 1; },                        // a roof
        [](const Place& p) { return p.row == p.side + 2; },                         // an arch
        [](const Place& p) { return (p.row + p.side) % 4 == 3; },                   // stripes like a chevron
        [](const Place& p) { return (p.rise + p.side) % 4 == 1; },
        [](const Place& p) { return p.side == 2 && p.height <= 1; },                // two bars
        [](const Place& p) { return p.side <= 2 && p.height == 2; },
        [](const Place& p) { return p.side >= 2 && p.side <= 3 && p.height <= 1; }, // eyes
        [](const Place& p) { return p.side == 2 && p.row == 2; },                   // pairs
        [](const Place& p) { return p.side == 2 && p.rise == 2; },
        [](const Place& p) { return p.side == 3 && p.rise == 3; },
        [](const Place& p) { return p.side == 0 && p.rise == 3; },
        [](const Place& p) { return std::max(p.side, p.height) == 1; },             // squares
        [](const Place& p) { return std::max(p.side, p.height) == 2; },
        [](const Place& p) { return std::max(p.side, p.height) == 3; },
    };
    return patterns;
}

}  // namespace content
