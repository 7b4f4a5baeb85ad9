// Finds the cells of the board where a plank of each shape can have a hole. In points, x is the row and y the column; a
// cell is one unit long.

#include <algorithm>
#include <cmath>

#include "screw/SATUtil.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewTilePos.h"

using namespace engine;

using Polygon = SATUtil::Polygon;

static constexpr int kMargin = 3;                               // cells along each edge of the board that never have a hole
static constexpr float kHoleRadius = kScrewHoleDiameter / 2.0f;
static constexpr float kScrewRadius = kScrewDiameter / 2.0f;
static constexpr float kRadiansPerDegree = -0.017453292f;       // negative, since points have the row as x

static Vec2 toPoint(const ScrewTilePos* cell) { return {cell->getRow(), cell->getCol()}; }

static bool isHoleFitting(const Vec2& cell, const Polygon& outline) {
    return SATUtil::isCircleInPolygon(cell, kHoleRadius, outline);
}

// Adds the cells of the board for which `canHaveHole` is true, row by row. Skips cells that are in the list already.
template <class CanHaveHole>
static void addCells(Vector<ScrewTilePos*>& cells, CanHaveHole canHaveHole) {
    const auto isKnown = [count = cells.size(), &cells](int row, int col) {
        return std::any_of(cells.begin(), cells.begin() + count, [=](const ScrewTilePos* cell) {
            return cell->getRow() == row && cell->getCol() == col;
        });
    };
    for (int row = kMargin; row < kScrewGameMaxRow - kMargin; ++row) {
        for (int col = kMargin; col < kScrewGameMaxCol - kMargin; ++col) {
            if (canHaveHole(Vec2(row, col)) && !isKnown(row, col)) cells.add(ScrewTilePos::create(row, col));
        }
    }
}

// A rectangle that is rotated about the plank's cell. `low` and `high` are opposite corners, relative to that cell.
static Polygon createBar(const Vec2& cell, const Vec2& low, const Vec2& high, int rotation) {
    Polygon bar = {low, {high.x, low.y}, high, {low.x, high.y}};
    for (Vec2& corner : bar) corner = cell + rotatedAbout(corner, {0, 0}, float(rotation) * kRadiansPerDegree);
    return bar;
}

// Crosses and L-forms can have holes only on the centre lines of their bars, which run through the plank's cell.
static void addCellsOfBar(Vector<ScrewTilePos*>& cells, const Vec2& center, const Polygon& bar) {
    const auto isOnLine = [&](const Vec2& cell, const Vec2& direction) {
        const Vec2 offset = center - cell;
        return std::abs(direction.x * offset.y - direction.y * offset.x) < 0.001;
    };
    addCells(cells, [&](const Vec2& cell) {
        const bool isCentered = isOnLine(cell, bar[1] - bar[0]) || isOnLine(cell, bar[2] - bar[1]);
        return isCentered && isHoleFitting(cell, bar);
    });
}

// The shapes

Vector<ScrewTilePos*> ScrewCircleCfg::getAvailableHoles(ScrewTilePos* center, int diameter) {
    Vector<ScrewTilePos*> cells;
    if (!center) return cells;
    addCells(cells, [middle = toPoint(center), radius = float(diameter) / 2](const Vec2& cell) {
        return glm::distance(cell, middle) + kScrewRadius < radius;
    });
    return cells;
}

Vector<ScrewTilePos*> ScrewSquareCfg::getAvailableHoles(ScrewTilePos* center, int edgeLength, int rotation) {
    Vector<ScrewTilePos*> cells;
    if (!center) return cells;
    const Vec2 corner(float(edgeLength) / 2);
    const Polygon outline = createBar(toPoint(center), -corner, corner, rotation);
    addCells(cells, [&](const Vec2& cell) { return isHoleFitting(cell, outline); });
    return cells;
}

Vector<ScrewTilePos*> ScrewCrossCfg::getAvailableHoles(ScrewTilePos* center, int rotation) {
    Vector<ScrewTilePos*> cells;
    if (!center) return cells;
    const Vec2 middle = toPoint(center), corner(kScrewRadius, 5 * kScrewRadius), turned(corner.y, corner.x);
    addCellsOfBar(cells, middle, createBar(middle, -corner, corner, rotation));
    addCellsOfBar(cells, middle, createBar(middle, -turned, turned, rotation));
    return cells;
}

Vector<ScrewTilePos*> ScrewLFormCfg::getAvailableHoles(ScrewTilePos* corner, int rotation) {
    Vector<ScrewTilePos*> cells;
    if (!corner) return cells;
    const Vec2 middle = toPoint(corner), low(-kScrewRadius);
    addCellsOfBar(cells, middle, createBar(middle, low, {kScrewRadius, 5 * kScrewRadius}, rotation));
    addCellsOfBar(cells, middle, createBar(middle, low, {5 * kScrewRadius, kScrewRadius}, rotation));
    return cells;
}

Vector<ScrewTilePos*> ScrewStickCfg::getAvailableHoles(ScrewTilePos* start, ScrewTilePos* end, int leftLength,
                                                       int rightLength, int upHeight, int downHeight) {
    Vector<ScrewTilePos*> cells;
    if (!start || !end) return cells;
    const Vec2 from = toPoint(start), to = toPoint(end);
    const Vec2 forward = normalizedOrZero(to - from);
    const Vec2 up = Vec2(-forward.y, forward.x) * (kScrewRadius + float(upHeight));
    const Vec2 down = Vec2(forward.y, -forward.x) * (kScrewRadius + float(downHeight));
    const Vec2 back = from - forward * (kScrewRadius + float(leftLength));
    const Vec2 front = to + forward * (kScrewRadius + float(rightLength));
    const Polygon outline = {back + up, back + down, front + down, front + up};
    addCells(cells, [&](const Vec2& cell) { return cell == from || cell == to || isHoleFitting(cell, outline); });
    return cells;
}

bool ScrewHoleCfg::inHoleArea(int otherRow, int otherCol) const {
    constexpr int kReach = kScrewHoleDiameter / 2;
    return std::abs(otherRow - row) <= kReach && std::abs(otherCol - col) <= kReach;
}
