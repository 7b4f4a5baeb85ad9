#include <algorithm>
#include <set>

#include <gtest/gtest.h>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ElementData.h"
#include "tests/model/TestBoard.h"

using namespace engine;

namespace {

// "02>01" moves the piece of row 0, column 2 to column 1. "02*01" combines special pieces, in either order.
std::string describe(const HintResult* hint) {
    const auto getCell = [](const TilePos* pos) -> std::string {
        return pos ? std::to_string(pos->getRow()) + std::to_string(pos->getCol()) : "--";
    };
    if (hint->isEmpty()) return "none";
    const std::string start = getCell(hint->getStartPos());
    const std::string end = getCell(hint->getEndPos());
    return hint->getIsSpecial() ? std::max(start, end) + "*" + std::min(start, end) : start + ">" + end;
}

std::string describe(const ElementsLayerData* layer) {
    std::string text;
    for (const auto& [key, piece] : layer->getAllElementDataDic()) {
        text += std::to_string(key) + "=" + std::to_string(piece->getElementColor()) + "@"
              + std::to_string(GameKey::getKey(piece->getRow(), piece->getCol())) + " ";
    }
    return text;
}

}  // namespace

// Each board has one best move, whatever cell the search starts from.
TEST(CandyHints, TheBestKindOfMoveIsShown) {
    struct Case {
        const char* name;
        Rows board;
        std::string hint;
        size_t cells;
    };
    const Case cases[] = {
        {"a run of five before two special pieces", {"11211", "3 1 3", "RR 44"}, "12>02", 6},
        {"a run of four", {"1121", "3 1 ", "445 ", "3 4 "}, "12>02", 5},
        {"a square", {"121", "113", "   ", "552", "3 5"}, "02>01", 5},
        {"two same-colour pieces", {"SS1", "R 1"}, "01*00", 2},
        {"a same-colour piece and a candy", {"S2"}, "01*00", 2},
        {"any match", {"1121", "3434"}, "03>02", 4},
        {"a piece moves into an empty cell", {"11.3", "5.1."}, "12>02", 4},
        {"a special piece alone", {"123", "3R4"}, "11*--", 1},
        {"a locked piece can't be moved", {"11.", "33L"}, "none", 0},
        {"nothing", {"123", "345"}, "none", 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        const AutoreleasePool pool;
        auto* layer = makeLayer(kElementsLayerCandy, makeCodes(each.board));
        auto* tiles = makeTiles(Rows(each.board.size(), "3,3,3,3,3,3"));
        const std::string before = describe(layer);
        std::set<std::string> hints;
        for (int seed = 0; seed < 20; ++seed) {
            Random::seed(seed);
            const auto* hint = CandyMatchingUtil::getHintElementDatas(nullptr, layer, tiles);
            hints.insert(describe(hint));
            EXPECT_EQ(hint->getAllHintElements().size(), static_cast<int>(each.cells));
        }
        EXPECT_EQ(hints, std::set<std::string>{each.hint});
        EXPECT_EQ(describe(layer), before);
    }
}

TEST(CandyHints, NothingMovesIntoCoveredCellsAndHoles) {
    const AutoreleasePool pool;
    auto* layer = makeLayer(kElementsLayerCandy, makeCodes({"11.", "551"}));
    auto* tiles = makeTiles({"3,3,3", "3,3,3"});
    const auto hasMove = [&] { return !CandyMatchingUtil::getHintElementDatas(nullptr, layer, tiles)->isEmpty(); };
    EXPECT_TRUE(hasMove());
    tiles->getTileData(0, 2)->setIsCovered(true);
    EXPECT_FALSE(hasMove());
    tiles = makeTiles({"3,3,0", "3,3,3"});
    EXPECT_FALSE(hasMove());
}
