#pragma once

#include <glm/mat3x2.hpp>

#include "engine/base/Geometry.h"

namespace engine {

// A 2D transform: its three columns say where the x axis, the y axis and the origin go. It is smaller than a `Mat4`
// and much quicker to multiply.
using Transform2D = glm::mat3x2;

inline Transform2D toTransform2D(const Mat4& matrix) { return {Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])}; }

inline Mat4 toMat4(const Transform2D& transform) {
    const Vec2 &across = transform[0], &up = transform[1], &origin = transform[2];
    return {across.x, across.y, 0, 0, up.x, up.y, 0, 0, 0, 0, 1, 0, origin.x, origin.y, 0, 1};
}

inline Transform2D combine(const Transform2D& outer, const Transform2D& inner) {
    const auto rotateAndScale = [&outer](const Vec2& vector) { return outer[0] * vector.x + outer[1] * vector.y; };
    return {rotateAndScale(inner[0]), rotateAndScale(inner[1]), rotateAndScale(inner[2]) + outer[2]};
}

}  // namespace engine
