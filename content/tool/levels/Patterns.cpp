#include "content/tool/levels/Patterns.h"

#include <algorithm>
#include <cstdlib>

namespace content {

Place::Place(const Shape& shape, Cell cell)
    : row(cell.row), rise(shape.getRows() - 1 - cell.row),
      fromMiddleCol(std::abs(2 * cell.col - (shape.getCols() - 1)) / 2),
      fromMiddleRow(std::abs(2 * cell.row - (shape.getRows() - 1)) / 2),
      fromSide(std::min(cell.col, shape.getCols() - 1 - cell.col)), depth(shape.getDepth(cell)) {}

const std::vector<Pattern>& getPatterns() {
    static const std::vector<Pattern> patterns = {
        [](const Place& p) { return p.depth == 1; },                                        // along the edge
        [](const Place& p) { return p.depth == 2; },                                        // a ring
        [](const Place& p) { return p.depth >= 3; },                                        // the core
        [](const Place& p) { return p.fromMiddleCol == 0 || p.fromMiddleRow == 0; },        // a cross
        [](const Place& p) { return p.fromMiddleCol == p.fromMiddleRow; },                  // the diagonals
        [](const Place& p) { return p.fromMiddleCol + p.fromMiddleRow == 2; },              // diamonds
        [](const Place& p) { return p.fromMiddleCol + p.fromMiddleRow == 3; },
        [](const Place& p) { return p.fromMiddleCol + p.fromMiddleRow == 4; },
        [](const Place& p) { return p.fromMiddleCol + p.fromMiddleRow <= 1; },
        [](const Place& p) { return p.fromMiddleCol % 2 == 1; },                            // columns
        [](const Place& p) { return p.fromMiddleCol % 3 == 2; },
        [](const Place& p) { return p.fromMiddleCol == 2; },
        [](const Place& p) { return p.fromSide == 0; },                                     // side walls
        [](const Place& p) { return p.fromSide <= 1; },
        [](const Place& p) { return p.fromMiddleCol == 0; },                                // the middle columns
        [](const Place& p) { return p.fromMiddleCol <= 1; },
        [](const Place& p) { return p.rise == 0; },                                         // floors
        [](const Place& p) { return p.rise <= 1; },
        [](const Place& p) { return p.rise <= 2; },
        [](const Place& p) { return p.rise % 2 == 0 && p.row > 2; },
        [](const Place& p) { return p.fromMiddleRow == 0; },                                // a belt
        [](const Place& p) { return p.fromMiddleRow <= 1 && p.fromSide > 0; },
        [](const Place& p) { return (p.row + p.fromMiddleCol) % 2 == 0; },                  // a chessboard
        [](const Place& p) { return (p.row + p.fromMiddleCol) % 2 == 0 && p.rise <= 3; },
        [](const Place& p) { return p.row % 2 == 1 && p.fromMiddleCol % 2 == 1; },          // dots
        [](const Place& p) { return p.row % 2 == 1 && p.fromMiddleCol % 2 == 0; },
        [](const Place& p) { return p.row % 3 == 2 && p.fromMiddleCol % 3 == 2; },
        [](const Place& p) { return p.rise + p.fromMiddleCol <= 3; },                       // a heap in the middle
        [](const Place& p) { return p.rise + p.fromMiddleCol <= 4; },
        [](const Place& p) { return p.rise + p.fromSide <= 2; },                            // heaps in the corners
        [](const Place& p) { return p.rise + p.fromSide <= 3; },
        [](const Place& p) { return p.rise == p.fromMiddleCol + 1; },                       // a V
        [](const Place& p) { return p.row == p.fromMiddleCol + 2; },                        // a roof
        [](const Place& p) { return (p.row + p.fromMiddleCol) % 4 == 3; },                  // stripes like a chevron
        [](const Place& p) { return (p.rise + p.fromMiddleCol) % 4 == 1; },
        [](const Place& p) { return p.fromMiddleCol == 2 && p.fromMiddleRow <= 1; },        // two bars
        [](const Place& p) { return p.fromMiddleCol <= 2 && p.fromMiddleRow == 2; },
        [](const Place& p) { return p.fromMiddleCol >= 2 && p.fromMiddleCol <= 3 && p.fromMiddleRow <= 1; }, // eyes
        [](const Place& p) { return p.fromMiddleCol == 2 && p.row == 2; },                  // pairs
        [](const Place& p) { return p.fromMiddleCol == 2 && p.rise == 2; },
        [](const Place& p) { return p.fromMiddleCol == 3 && p.rise == 3; },
        [](const Place& p) { return p.fromMiddleCol == 0 && p.rise == 3; },
        [](const Place& p) { return std::max(p.fromMiddleCol, p.fromMiddleRow) == 1; },     // squares
        [](const Place& p) { return std::max(p.fromMiddleCol, p.fromMiddleRow) == 2; },
        [](const Place& p) { return std::max(p.fromMiddleCol, p.fromMiddleRow) == 3; },
    };
    return patterns;
}

}  // namespace content
