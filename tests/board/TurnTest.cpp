#include "board/candylayer/CandyLayer.h"
#include "board/sprites/ElementSprite.h"
#include "tests/board/BoardTest.h"

namespace {
class TurnTest : public BoardTest {};
}

TEST_F(TurnTest, OnlySwapsThatDoSomethingCostAMove) {
    begin({"12345", "13562", "61354", "54236"});
    const ElementData* piece = getBoard()->getElementsLayerData()->getElementData(3, 3);
    swap({3, 3}, {3, 4});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 20);
    EXPECT_EQ(getBoard()->getElementsLayerData()->getElementData(3, 3), piece);

    swap({2, 0}, {2, 1});                           // three in a column
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 19);
    EXPECT_FALSE(getBoard()->getElementSprite(0, 0));
}

// Every kind of obstacle takes hits until it has gone, and the board comes to rest after each.
TEST_F(TurnTest, ObstaclesGoHitByHit) {
    for (const std::string code : {"303", "l209", "01208", "301|10108", "0101|l113", "16", "322", "c45623", "324", "326",
                                   "0101|l227", "l2429", "1230", "c1230g131", "w2301", "l2301"}) {
        Rows codes = makeCodes({"246135", "135246", "246135", "135246", "246135", "135246"});
        const bool isLarge = code == "16" || code == "c45623" || code == "c1230g131";
        const auto place = [&codes](int row, int col, const std::string& piece) {
            size_t at = 0;
            for (int i = 0; i < col; ++i) at = codes[row].find(',', at) + 1;
            codes[row].replace(at, codes[row].find(',', at) - at, piece);
        };
        place(2, 2, code);
        if (isLarge) for (const Cell& cell : {Cell{2, 3}, Cell{3, 2}, Cell{3, 3}}) place(cell.row, cell.col, "00");
        beginWithCodes(codes, true);
        const engine::RefPtr<ElementSprite> piece(getBoard()->getElementSprite(2, 2));
        ASSERT_TRUE(piece) << code;
        int hits = 0;
        for (; piece->getParent() && hits < 12; ++hits) {
            getBoard()->doItemHammer(piece->getRow(), piece->getCol());
            ASSERT_EQ(settle(), "") << code << " after " << hits << " hits";
        }
        EXPECT_LT(hits, 12) << code;
    }
}
