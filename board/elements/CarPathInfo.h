#pragma once

#include "board/rules/Cell.h"

// One cell of a road.
struct CarPathInfo {
    Cell cell;
    bool isEnd = false;                                     // a garage stands here
    bool toEnd = false;                                     // the next cell is the garage's
    Cell end{};                                             // the cell of that garage
    int sides = 0;                                          // a bit for each `Direction` in which the road goes on

    void open(Direction side) { sides |= 1 << side; }
    bool isOpen(Direction side) const { return sides & (1 << side); }
};
