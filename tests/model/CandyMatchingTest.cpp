#include "board/rules/CandyMatchingUtil.h"

#include <set>

#include <gtest/gtest.h>

#include "board/rules/GroupMatchingElements.h"
#include "engine/base/AutoreleasePool.h"
#include "level/model/elements/Candy.h"
#include "tests/model/TestBoard.h"

using namespace engine;

namespace {

using Cells = std::set<std::pair<int, int>>;

Cells getCells(const GroupMatchingElements* match) {
    Cells cells;
    if (!match) return cells;
    for (ElementData* piece : match->getAllNormalElementData()) cells.emplace(piece->getRow(), piece->getCol());
    return cells;
}

}  // namespace

// `asked` is the cell whose match is looked for. The special piece comes to `effectAt`.
TEST(CandyMatching, ShapesMakeTheirSpecialPieces) {
    struct Case {
        const char* name;
        Rows board;
        std::pair<int, int> asked, effectAt;
        EffectType effect;
        int count;
    };
    const Case cases[] = {
        {"run of three", {"1112"}, {0, 1}, {}, kEffectNone, 3},
        {"pair", {"1122"}, {0, 1}, {}, kEffectNone, 0},
        {"corner without the fourth", {"11", "12"}, {0, 0}, {}, kEffectNone, 0},
        {"run of three with a pair across", {"2111", "3 1 "}, {0, 3}, {}, kEffectNone, 3},
        {"row of four clears its column", {"11113"}, {0, 2}, {0, 2}, kEffectCol, 4},
        {"column of four clears its row", {"1", "1", "1", "1"}, {1, 0}, {1, 0}, kEffectRow, 4},
        {"five", {"211111"}, {0, 3}, {0, 3}, kEffectSameColor, 5},
        {"L", {"1  ", "1  ", "111"}, {0, 0}, {2, 0}, kEffectBomb, 5},
        {"T of four", {"1111", " 1  ", " 1  ", " 1  "}, {3, 1}, {0, 1}, kEffectBomb, 7},
        {"five beats the crossing", {"11111", "  1  ", "  1  "}, {0, 0}, {0, 2}, kEffectSameColor, 7},
        {"square", {"11", "11"}, {1, 0}, {1, 0}, kEffectMissile, 4},
        {"square with a tail", {"111", "11 "}, {0, 2}, {0, 2}, kEffectMissile, 5},
        {"four with a square attached", {"1111", "11  "}, {0, 1}, {0, 1}, kEffectCol, 4},
        {"special pieces break a run", {"11R11"}, {0, 0}, {}, kEffectNone, 0},
        {"wrapped candies match nothing", {"1W1"}, {0, 0}, {}, kEffectNone, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        const AutoreleasePool pool;
        auto* layer = makeLayer(kElementsLayerCandy, makeCodes(each.board));
        ElementData* asked = layer->getElementData(each.asked.first, each.asked.second);
        const auto* match = CandyMatchingUtil::checkNormalMatching(layer, asked, false, false);
        EXPECT_EQ(getCells(match).size(), static_cast<size_t>(each.count));
        if (!match) continue;
        EXPECT_EQ(match->getWillSetCandyEffect(), each.effect);
        const ElementData* candy = match->getWillSetCandyEffectData();
        EXPECT_EQ(candy != nullptr, each.effect != kEffectNone);
        if (candy) {
            EXPECT_EQ(std::pair(candy->getRow(), candy->getCol()), each.effectAt);
        }
    }
}

TEST(CandyMatching, ALockedCandyLeavesTheSpecialPieceToAFreeOne) {
    const AutoreleasePool pool;
    auto* layer = makeLayer(kElementsLayerCandy, makeCodes({"L111"}));
    ElementData* locked = layer->getElementData(0, 0);
    const auto getEffectCol = [&]() -> int {
        const auto* match = CandyMatchingUtil::checkNormalMatching(layer, locked, false, false);
        const ElementData* candy = match->getWillSetCandyEffectData();
        return candy ? candy->getCol() : -1;
    };
    EXPECT_EQ(getEffectCol(), 1);

    for (int col = 1; col < 4; ++col) layer->getElementData(0, col)->setLockLevel(2);
    EXPECT_EQ(getEffectCol(), 0);               // it loses its lock with this match
    locked->setLockLevel(2);
    EXPECT_EQ(getEffectCol(), -1);
}

TEST(CandyMatching, MarkedPiecesJoinNoOtherMatch) {
    const AutoreleasePool pool;
    auto* layer = makeLayer(kElementsLayerCandy, makeCodes({"1111", "1   ", "1   "}));
    ElementData* corner = layer->getElementData(0, 0);
    ASSERT_TRUE(CandyMatchingUtil::checkNormalMatching(layer, layer->getElementData(0, 2), true, false));
    EXPECT_EQ(corner->getElementStatus(), kElementStatusMatched);
    EXPECT_EQ(dynamic_cast<CandyData*>(corner)->getWillEffectType(), kEffectBomb);
    EXPECT_FALSE(CandyMatchingUtil::checkNormalMatching(layer, corner, true, false));
}

TEST(CandyMatching, FallingPiecesCountOnlyWhenAskedFor) {
    const AutoreleasePool pool;
    auto* layer = makeLayer(kElementsLayerCandy, makeCodes({"111"}));
    layer->getElementData(0, 2)->setElementStatus(kElementStatusMoving);
    ElementData* first = layer->getElementData(0, 0);
    EXPECT_FALSE(CandyMatchingUtil::checkNormalMatching(layer, first, false, false));
    const auto* match = CandyMatchingUtil::checkNormalMatching(layer, first, false, true);
    ASSERT_TRUE(match);
    EXPECT_TRUE(match->getIsNeedWaiting());
}

TEST(CandyMatching, TheAreaEndsARun) {
    const AutoreleasePool pool;
    auto* layer = makeLayer(kElementsLayerCandy, makeCodes({"1112"}));
    layer->setCurStartCol(1);
    EXPECT_FALSE(CandyMatchingUtil::checkNormalMatching(layer, layer->getElementData(0, 1), false, false));
}
