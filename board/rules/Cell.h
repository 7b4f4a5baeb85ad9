#pragma once

#include "level/model/elements/Direction.h"

// A cell of the board. Rows grow downwards.
struct Cell {
    int row = 0, col = 0;

    bool operator==(const Cell&) const = default;
    Cell next(Direction direction, int steps = 1) const {
        switch (direction) {
            case kDirectionUp: return {row - steps, col};
            case kDirectionDown: return {row + steps, col};
            case kDirectionLeft: return {row, col - steps};
            case kDirectionRight: return {row, col + steps};
            default: return *this;
        }
    }
};
