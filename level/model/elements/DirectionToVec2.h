#pragma once

#include "engine/base/Geometry.h"
#include "level/model/elements/Direction.h"

// Turns the board's directions into steps on the screen, where y grows upwards.
class DirectionToVec2 {
public:
    static engine::Vec2 getVec2WithDirection(Direction direction);      // up is (0, 1); no direction (0, 0)
};
