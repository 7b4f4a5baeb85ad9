#pragma once

#include "engine/base/Geometry.h"

// Cubic curves that things fly along.
class BezierUtil {
public:
    static float getBezierLength(const engine::Vec2& p0, const engine::Vec2& p1, const engine::Vec2& p2,
                                 const engine::Vec2& p3);

    // One coordinate of the curve at `t`, from 0 to 1. `a` to `d` are this coordinate of the four control points.
    static float getBezierCubicN(float t, float a, float b, float c, float d);
};
