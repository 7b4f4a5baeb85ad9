#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "screw/SATUtil.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewTilePos.h"

using namespace engine;

namespace {

using Cells = std::vector<std::pair<int, int>>;                 // row, column

// The cells of a rectangle, row by row.
Cells block(int firstRow, int lastRow, int firstCol, int lastCol) {
    Cells cells;
    for (int row = firstRow; row <= lastRow; ++row) {
        for (int col = firstCol; col <= lastCol; ++col) cells.emplace_back(row, col);
    }
    return cells;
}

Cells operator+(Cells first, const Cells& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

Cells toCells(const Vector<ScrewTilePos*>& holes) {
    Cells cells;
    for (const ScrewTilePos* hole : holes) cells.emplace_back(hole->getRow(), hole->getCol());
    return cells;
}

ScrewTilePos* at(int row, int col) { return ScrewTilePos::create(row, col); }

}  // namespace

TEST(ScrewHoles, EachShapeCarriesHolesWhereTheyFit) {
    const AutoreleasePool pool;
    EXPECT_EQ(toCells(ScrewCircleCfg::getAvailableHoles(at(30, 40), 12)), block(28, 32, 38, 42));
    EXPECT_EQ(toCells(ScrewSquareCfg::getAvailableHoles(at(30, 40), 18, 0)), block(24, 36, 34, 46));
    EXPECT_EQ(toCells(ScrewSquareCfg::getAvailableHoles(at(30, 40), 18, 90)), block(24, 36, 34, 46));
    EXPECT_EQ(toCells(ScrewSquareCfg::getAvailableHoles(at(30, 40), 300, 0)), block(3, 64, 3, 86));
    EXPECT_EQ(toCells(ScrewCrossCfg::getAvailableHoles(at(30, 40), 0)),
              block(30, 30, 28, 52) + block(18, 29, 40, 40) + block(31, 42, 40, 40));
    EXPECT_EQ(toCells(ScrewLFormCfg::getAvailableHoles(at(30, 40), 0)), block(30, 30, 40, 52) + block(31, 42, 40, 40));
    EXPECT_EQ(toCells(ScrewLFormCfg::getAvailableHoles(at(30, 40), 90)), block(30, 42, 40, 40) + block(30, 30, 28, 39));
    EXPECT_TRUE(ScrewCrossCfg::getAvailableHoles(nullptr, 0).empty());

    // Turned by 45 degrees, the square is a diamond whose holes lie at most nine steps from its centre.
    Cells diamond;
    for (const auto& [row, col] : block(20, 40, 30, 50)) {
        if (std::abs(row - 30) + std::abs(col - 40) <= 9) diamond.emplace_back(row, col);
    }
    EXPECT_EQ(toCells(ScrewSquareCfg::getAvailableHoles(at(30, 40), 18, 45)), diamond);
}

TEST(ScrewHoles, SticksReachAsFarAsTheirMeasuresSay) {
    const AutoreleasePool pool;
    const auto stick = [](ScrewTilePos* start, ScrewTilePos* end, int left, int right, int up, int down) {
        return toCells(ScrewStickCfg::getAvailableHoles(start, end, left, right, up, down));
    };
    EXPECT_EQ(stick(at(30, 40), at(30, 50), 0, 0, 0, 0), block(30, 30, 40, 50));
    EXPECT_EQ(stick(at(30, 40), at(30, 50), 1, 3, 1, 2), block(29, 32, 39, 53));
    EXPECT_EQ(stick(at(30, 50), at(30, 40), 1, 3, 1, 2), block(28, 31, 37, 51));
    EXPECT_EQ(stick(at(30, 40), at(30, 40), 5, 5, 5, 5), block(30, 30, 40, 40));
    EXPECT_EQ(stick(at(1, 40), at(5, 40), 0, 0, 0, 0), block(3, 5, 40, 40));
    EXPECT_TRUE(stick(at(30, 40), nullptr, 0, 0, 0, 0).empty());
    Cells diagonal;
    for (int i = 19; i <= 32; ++i) diagonal.emplace_back(i, i);
    EXPECT_EQ(stick(at(20, 20), at(30, 30), 2, 3, 0, 0), diagonal);
}

TEST(ScrewHoles, AHoleCoversFiveByFiveCells) {
    ScrewHoleCfg hole;
    hole.setRow(10);
    hole.setCol(10);
    EXPECT_TRUE(hole.inHoleArea(12, 8));
    EXPECT_FALSE(hole.inHoleArea(13, 10));
    EXPECT_FALSE(hole.inHoleArea(10, 7));
}

TEST(SATUtil, TellsWhatMeets) {
    const SATUtil::Polygon none, square = {{0, 0}, {10, 0}, {10, 10}, {0, 10}};
    const SATUtil::Polygon hook = {{0, 0}, {10, 0}, {10, 10}, {8, 10}, {8, 2}, {0, 2}};
    const auto triangle = [](float x, float y) { return SATUtil::Polygon{{x, y}, {x + 5, y}, {x, y + 5}}; };

    EXPECT_TRUE(SATUtil::isCircleInPolygon({5, 5}, 5, square));         // touches every side
    EXPECT_FALSE(SATUtil::isCircleInPolygon({5, 5}, 5.1f, square));
    EXPECT_FALSE(SATUtil::isCircleInPolygon({20, 5}, 1, square));
    EXPECT_FALSE(SATUtil::isCircleInPolygon({5, 5}, 1, none));

    EXPECT_TRUE(SATUtil::isPolygonCircleOverlap(square, {5, 5}, 1));
    EXPECT_TRUE(SATUtil::isPolygonCircleOverlap(square, {11, 11}, 1.5f));
    EXPECT_FALSE(SATUtil::isPolygonCircleOverlap(square, {11.2f, 11.2f}, 1.5f));        // past the corner
    EXPECT_FALSE(SATUtil::isPolygonCircleOverlap(square, {5, 12}, 1.5f));
    EXPECT_TRUE(SATUtil::isPolygonCircleOverlap(none, {5, 5}, 1));

    EXPECT_TRUE(SATUtil::isConvexPolygonsIntersecting(square, triangle(10, 3)));        // touches
    EXPECT_FALSE(SATUtil::isConvexPolygonsIntersecting(square, triangle(10.1f, 3)));
    EXPECT_TRUE(SATUtil::isConvexPolygonsIntersecting(triangle(0, 0), triangle(2, 2)));
    EXPECT_FALSE(SATUtil::isConvexPolygonsIntersecting(triangle(0, 0), triangle(3, 3)));        // only a slope separates them

    EXPECT_TRUE(SATUtil::isPointInConvexPolygon({10, 5}, square));
    EXPECT_FALSE(SATUtil::isPointInConvexPolygon({10.1f, 5}, square));
    EXPECT_TRUE(SATUtil::isPointInConvexPolygon({3, 3}, none));
    EXPECT_TRUE(SATUtil::isPointInPolygon({9, 5}, hook));
    EXPECT_FALSE(SATUtil::isPointInPolygon({5, 5}, hook));
    EXPECT_FALSE(SATUtil::isPointInPolygon({3, 3}, none));
    EXPECT_EQ(SATUtil::pointToSegmentDistance({5, 3}, {0, 0}, {10, 0}), 3);
    EXPECT_EQ(SATUtil::pointToSegmentDistance({13, 4}, {0, 0}, {10, 0}), 5);
    EXPECT_EQ(SATUtil::pointToSegmentDistance({3, 4}, {0, 0}, {0, 0}), 5);
}
