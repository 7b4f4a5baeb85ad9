#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {

// Divides the screen into squares and remembers the last draw call that touched each square. With that the renderer
// knows whether a new picture may join an earlier draw call: not if a later call has touched the same squares.
class ScreenGrid {
public:
    // A range of squares, the last ones included. What lies outside the screen counts as being at its border.
    struct Range {
        size_t left, right, bottom, top;
    };

    void reset(const Size& screen);
    Range find(const Vec2& low, const Vec2& high) const;

    void mark(const Range& range, size_t call);
    size_t getLast(const Range& range) const;       // the last call that touched any of them; 0 when none has

private:
    Vec2 squaresPerPoint;
    std::vector<uint32_t> calls;
};

}  // namespace engine
