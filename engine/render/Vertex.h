#pragma once

#include "engine/base/Color.h"

namespace engine {

// One corner of a triangle.
struct Vertex {
    Vec2 position;
    Vec2 texCoord;      // 0 to 1, v downwards
    Color4 color;       // straight alpha
};

}  // namespace engine
