#pragma once

#include <glm/mat3x2.hpp>

#include "engine/base/Geometry.h"

namespace engine {

// A 2D transform: its three columns say where the x axis, the y axis and the origin go. It is smaller than a `Mat4`
// and much quicker to multiply.
using Plane = glm::mat3x2;

inline Plane toPlane(const Mat4& matrix) { return {Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])}; }

inline Mat4 toMatrix(const Plane& plane) {
    const Vec2 &across = plane[0], &up = plane[1], &origin = plane[2];
    return {across.x, across.y, 0, 0, up.x, up.y, 0, 0, 0, 0, 1, 0, origin.x, origin.y, 0, 1};
}

inline Plane combine(const Plane& outer, const Plane& inner) {
    const auto turn = [&outer](const Vec2& axis) { return outer[0] * axis.x + outer[1] * axis.y; };
    return {turn(inner[0]), turn(inner[1]), turn(inner[2]) + outer[2]};
}

}  // namespace engine
