#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {

// Remembers for each square of the screen which draw call touched it last, so that a later picture knows behind which
// calls it may not go.
class ScreenMap {
public:
    // A range of squares, the last ones included. What lies outside the screen counts as being at its border.
    struct Place {
        size_t left, right, bottom, top;
    };

    void reset(const Size& screen);
    Place find(const Vec2& low, const Vec2& high) const;

    void mark(const Place& place, size_t call);
    size_t getLast(const Place& place) const;       // 0 when no call has touched it

private:
    Vec2 squaresPerPoint;
    std::vector<uint32_t> calls;
};

}  // namespace engine
