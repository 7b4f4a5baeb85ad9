#include "engine/render/ScreenMap.h"

#include <algorithm>

namespace engine {

namespace {
constexpr size_t kColumns = 128, kRows = 64;

// The column or row of a position that is measured in squares; 0 for NaN.
size_t toSquare(float place, size_t count) {
    return static_cast<size_t>(std::min(std::max(0.0f, place), static_cast<float>(count - 1)));
}
}  // namespace

void ScreenMap::reset(const Size& screen) {
    squaresPerPoint = Vec2(kColumns, kRows) / Vec2(screen.width, screen.height);
    calls.assign(kColumns * kRows, 0);
}

ScreenMap::Place ScreenMap::find(const Vec2& low, const Vec2& high) const {
    const Vec2 from = low * squaresPerPoint, to = high * squaresPerPoint;
    return {toSquare(from.x, kColumns), toSquare(to.x, kColumns), toSquare(from.y, kRows), toSquare(to.y, kRows)};
}

void ScreenMap::mark(const Place& place, size_t call) {
    for (size_t row = place.bottom; row <= place.top; ++row) {
        uint32_t* squares = calls.data() + row * kColumns;
        std::fill(squares + place.left, squares + place.right + 1, static_cast<uint32_t>(call));
    }
}

size_t ScreenMap::getLast(const Place& place) const {
    uint32_t last = 0;
    for (size_t row = place.bottom; row <= place.top; ++row) {
        const uint32_t* squares = calls.data() + row * kColumns;
        for (size_t column = place.left; column <= place.right; ++column) last = std::max(last, squares[column]);
    }
    return last;
}

}  // namespace engine
