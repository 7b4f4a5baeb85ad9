#include "engine/render/ScreenGrid.h"

#include <algorithm>

namespace engine {

namespace {
constexpr size_t kColumns = 128, kRows = 64;

// The column or row of a position that is measured in squares; 0 for NaN.
size_t toSquare(float position, size_t count) {
    return static_cast<size_t>(std::min(std::max(0.0f, position), static_cast<float>(count - 1)));
}
}  // namespace

void ScreenGrid::reset(const Size& screen) {
    squaresPerPoint = Vec2(kColumns, kRows) / Vec2(screen.width, screen.height);
    calls.assign(kColumns * kRows, 0);
}

ScreenGrid::Range ScreenGrid::find(const Vec2& low, const Vec2& high) const {
    const Vec2 from = low * squaresPerPoint, to = high * squaresPerPoint;
    return {toSquare(from.x, kColumns), toSquare(to.x, kColumns), toSquare(from.y, kRows), toSquare(to.y, kRows)};
}

void ScreenGrid::mark(const Range& range, size_t call) {
    for (size_t row = range.bottom; row <= range.top; ++row) {
        uint32_t* squares = calls.data() + row * kColumns;
        std::fill(squares + range.left, squares + range.right + 1, static_cast<uint32_t>(call));
    }
}

size_t ScreenGrid::getLast(const Range& range) const {
    uint32_t last = 0;
    for (size_t row = range.bottom; row <= range.top; ++row) {
        const uint32_t* squares = calls.data() + row * kColumns;
        for (size_t column = range.left; column <= range.right; ++column) last = std::max(last, squares[column]);
    }
    return last;
}

}  // namespace engine
