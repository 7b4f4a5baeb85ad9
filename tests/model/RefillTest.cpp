#include <functional>
#include <set>

#include "level/model/data/SpecialRepairData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ConveyorData.h"
#include "level/model/elements/Doll.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Firework.h"
#include "level/model/elements/Paint.h"
#include "level/model/elements/Pinata.h"
#include "level/model/elements/RingBox.h"
#include "level/model/elements/Tyre.h"
#include "tests/model/PlayTest.h"

using namespace engine;

// How empty cells are refilled: from which cells pieces flow in, and which new pieces come.
class RefillTest : public PlayTest {
protected:
    template <class Cell>
    static std::string describe(const Cell* cell) {
        return cell ? std::to_string(cell->getRow()) + std::to_string(cell->getCol()) : "none";
    }

    static std::string describe(const Vector<TileData*>& tiles) {
        std::string text;
        for (const TileData* tile : tiles) text += describe(tile) + " ";
        return text;
    }

    static std::string describeBelt(const ConveyorData* belt) {
        std::string text;
        for (const TilePos* cell : belt->getAllPos()) text += describe(cell) + (cell->getIsPortal() ? "* " : " ");
        return text;
    }
};

// `middle` is the code of the middle cell, `tiles` has those of its neighbours. A code such as "o43" gives the
// direction in which a cell's pieces flow on. `wind` are the cells that blow pieces into the middle, `minor` the
// diagonal and side ones.
TEST_F(RefillTest, ACellIsRefilledFromAllThatFlowsIntoIt) {
    struct Case {
        std::string middle;
        Rows tiles;
        const char *wind, *minor;
    };
    const Case cases[] = {
        {"3", {"3,3,3", "3,3,3", "3,3,3"}, "", "00 02 "},
        {"3", {"o43,3,o33", "o43,3,o33", "3,3,3"}, "10 12 ", "00 02 10 12 "},
        {"3", {"o33,3,o43", "o33,3,o43", "0,0,0"}, "", ""},
        {"o13", {"3,3,3", "o43,3,o33", "o43,3,o13"}, "10 12 ", "22 20 12 10 "},
        {"o33", {"3,3,3", "3,3,3", "3,o13,o13"}, "01 21 ", "02 22 01 21 "},
        {"o43", {"o43,3,3", "3,3,3", "o13,o13,3"}, "01 21 ", "20 00 21 01 "},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.middle + " below " + each.tiles[0]);
        Rows tiles = each.tiles;
        tiles[1].replace(tiles[1].find(",3,") + 1, 1, each.middle);
        play(tiles, {});
        getPage()->setToCheckpoint(0);
        EXPECT_EQ(describe(getTile(1, 1)->getWindRepairFromOtherTiles()), each.wind);
        EXPECT_EQ(describe(getTile(1, 1)->getMinorRepairFromTiles()), each.minor);
    }
}

TEST_F(RefillTest, PiecesEnterAtTheEdgesOfALaterCheckpoint) {
    play(Rows(14, "3,er01ec013,o43,o13"), {}, R"("m": 4, "n": {"0": {}, "1": {"a": 1, "b": 5}})");
    getPage()->setToCheckpoint(0);
    EXPECT_EQ(getTile(0, 0)->getTileType(), kTileOrdinary);

    getPage()->setToCheckpoint(1);
    EXPECT_EQ(getTile(5, 0)->getTileType(), kTileEnter);
    EXPECT_EQ(getTile(6, 0)->getTileType(), kTileOrdinary);
    EXPECT_EQ(getTile(5, 1)->getTileType(), kTileOrdinary);        // its pieces come through a portal
    EXPECT_EQ(getTile(5, 2)->getTileType(), kTileOrdinary);        // flows to the side
    EXPECT_EQ(getTile(5, 3)->getTileType(), kTileOrdinary);
    EXPECT_EQ(getTile(8, 3)->getTileType(), kTileEnter);           // flows up from the last row
    EXPECT_EQ(getTile(4, 0)->getTileType(), kTileOrdinary);        // outside the area
}

TEST_F(RefillTest, BeltsAreWholeWhateverWayTheyRun) {
    const std::pair<Rows, std::vector<std::string>> cases[] = {
        {{"ct13,ct23", "ct03,ct33"}, {"00 01 11 10 "}},                     // a ring
        {{"3,ct33,ct33,ct33"}, {"03 02 01 00 "}},                           // ends at a cell without a belt
        {{"ct13,ct13,0"}, {"00 01 "}},                                      // ends at a hole
        {{"ct13,tr02tc00ct13", "3,3", "ct13,tr00tc00ct13"}, {"00* 01 20* 21 "}},  // portals join two parts
        {{"ct13,tr02tc00ct13", "3,3", "3,3"}, {"00 01 20 "}},               // a portal leads off the belt
    };
    for (const auto& [tiles, belts] : cases) {
        play(tiles, {});
        std::vector<std::string> built;
        for (const ConveyorData* belt : getPage()->getTilesLayerData()->getAllConveyorData()) {
            built.push_back(describeBelt(belt));
        }
        EXPECT_EQ(built, belts);
    }
}

TEST_F(RefillTest, WallsAndLinksBlockTheWay) {
    // `right` and `below` are the walls on these sides of 3 by 3 cells.
    struct Case {
        const char* name;
        Rows right, below;
        std::pair<int, int> to;         // the way starts at (1, 1)
        bool isBlocked;
    };
    const Case cases[] = {
        {"a wall between", {"00,00,00", "00,r0b120,00"}, {}, {1, 2}, true},
        {"a wall between, from the other side", {"00,00,00", "r0b120,00,00"}, {}, {1, 0}, true},
        {"a wall below", {}, {"00,00,00", "00,r1b120,00"}, {2, 1}, true},
        {"a wall above", {}, {"00,r1b120,00"}, {0, 1}, true},
        {"a wall elsewhere", {"00,r0b120,00"}, {}, {1, 2}, false},
        {"a line across the corner", {"00,00,00", "00,r0b120,00", "00,r0b120,00"}, {}, {2, 2}, true},
        {"one wall at the corner", {"00,00,00", "00,r0b120,00"}, {}, {2, 2}, false},
        {"the start shut in", {"00,00,00", "00,r0b120,00"}, {"00,00,00", "00,r1b120,00"}, {2, 2}, true},
        {"the target shut in", {"00,00,00", "00,00,00", "00,r0b120,00"}, {"00,00,00", "00,00,r1b120"}, {2, 2}, true},
        {"another corner shut in", {"00,00,00", "00,r0b120,00"}, {"00,00,00", "00,00,r1b120"}, {2, 2}, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        play(Rows(3, "3,3,3"), {}, "", R"("6": {"a": 6, "b": )" + toJson(each.right) + R"(}, "7": {"a": 7, "b": )"
             + toJson(each.below) + "}");
        EXPECT_EQ(rules->isBoarded(1, 1, each.to.first, each.to.second), each.isBlocked);
        EXPECT_EQ(rules->isBoarded(each.to.first, each.to.second, 1, 1), each.isBlocked);
    }

    for (const char* tied : {"0201|l113", "0201|l127"}) {
        play(Rows(3, "3,3,3"), {"00,00,00", std::string("00,00,") + tied});
        EXPECT_TRUE(rules->isBoarded(1, 1, 2, 2));
        EXPECT_FALSE(rules->isBoarded(1, 1, 0, 0));
        EXPECT_FALSE(rules->isBoarded(1, 2, 2, 2));
    }
}

TEST_F(RefillTest, AnEmptyCellTakesTheNearestPieceThatCanCome) {
    const auto getSources = [&](int row, int col) {
        std::set<std::string> sources;
        for (int i = 0; i < 40; ++i) sources.insert(describe(rules->getRepairFromTileData(getTile(row, col))));
        return sources;
    };
    play({"1,1,1", "3,3,er00ec003"}, {"101,101,101"});
    getPage()->setToCheckpoint(0);
    EXPECT_EQ(getSources(1, 1), std::set<std::string>{"01"});
    EXPECT_EQ(getSources(1, 2), std::set<std::string>{"00"});          // comes through the portal
    EXPECT_EQ(getSources(0, 0), std::set<std::string>{"none"});        // new pieces appear there

    rules->getElementData(0, 1, kElementsLayerCandy)->setLockLevel(1);
    EXPECT_EQ(getSources(1, 1), (std::set<std::string>{"00", "02"}));
    getTile(0, 2)->setIsCovered(true);
    EXPECT_EQ(getSources(1, 1), std::set<std::string>{"00"});
    rules->removeElementData(0, 0, kElementCandy, false);
    getTile(0, 0)->setIsDeadTile(true);
    EXPECT_EQ(getSources(1, 1), std::set<std::string>{"none"});
}

TEST_F(RefillTest, PiecesFallUntilSomethingStandsInTheirWay) {
    const auto fall = [&](const Rows& tiles, const Rows& candies) {
        play(tiles, candies);
        Vector<TileData*> nextTiles;
        rules->getElementsLayerData(kElementCandy, false)->getNextTiles(nextTiles, 0, 0);
        return describe(nextTiles);
    };
    EXPECT_EQ(fall({"3", "3", "2", "3"}, {"101"}), "10 20 ");
    EXPECT_EQ(fall({"3", "o43,3", "0,2", "0,3"}, {"101"}), "10 11 21 ");
    EXPECT_EQ(fall({"xr02xc013,0", "3,0", "3,3", "3,3"}, {"101"}), "21 31 ");
    EXPECT_EQ(fall({"3", "3", "3"}, {"101", "101", "321"}), "10 ");
    EXPECT_EQ(fall({"3,o33", "o43,o13"}, {"101"}), "10 11 01 ");                    // a circle ends at its start
}

// New pieces

TEST_F(RefillTest, SpecialPiecesComeAtTheirLevelsUntilTheyAreUsedUp) {
    struct Case {
        SpecialRepairType type;
        int level;
        std::function<bool(ElementData*)> isRight;
    };
    const Case cases[] = {
        {kSpecialRepairBomb, 0, [](auto* piece) {
            return dynamic_cast<EffectData*>(piece)->getEffectType() == kEffectBomb;
        }},
        {kSpecialRepairTyre, 0, [](auto* piece) { return dynamic_cast<TyreData*>(piece)->getTyreLevel() == 1; }},
        {kSpecialRepairRing, 9, [](auto* piece) {
            auto* box = dynamic_cast<RingBoxData*>(piece);
            return box->getHasRing() && box->getRingBoxLevel() == 5;
        }},
        {kSpecialRepairBarrier, 3, [](auto* piece) {
            auto* box = dynamic_cast<RingBoxData*>(piece);
            return box->getIsBarrier() && !box->getHasRing() && box->getRingBoxLevel() == 2
                && box->getMatchType() == box->getElementInside()->getElementColor() && !box->getCanExchange();
        }},
        {kSpecialRepairPinata, 2, [](auto* piece) { return dynamic_cast<PinataData*>(piece)->getPinataLevel() == 2; }},
        {kSpecialRepairFirework, 2, [](auto* piece) {
            auto* firework = dynamic_cast<FireworkData*>(piece);
            return firework->getFireworkLevel() == 2 && firework->getElementColor() == kElementColorBlue;
        }},
        {kSpecialRepairPaint, 2, [](auto* piece) {
            auto* bucket = dynamic_cast<PaintData*>(piece);
            return bucket->getPaintLevel() == 2 && bucket->getElementColor() == kElementColorNone;
        }},
        {kSpecialRepairDoll, 0, [](auto* piece) { return piece->getElementType() == kElementCandy; }},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.type);
        const auto getTable = [&](const std::string& key, int number) {
            return "\"" + key + R"(": {")" + std::to_string(each.type) + R"(": )" + std::to_string(number) + "}";
        };
        const std::string repair = "{" + getTable("a", 100) + "," + getTable("d", 100) + "," + getTable("b", 9) + ","
                                 + getTable("g", 1) + "," + getTable("h", each.level) + "}";
        // The second cell is no enter tile: it uses the rules of the page.
        play({"1,3"}, {"301,301"}, R"("f": 2, "o": {"3": 1, "5": 0}, "g": )" + repair
            + R"(, "h": {"d": ["1,3"], "c": [{"a": 0, "b": 0, "c": )" + repair + "}]}");
        for (int col : {0, 1}) {
            EXPECT_TRUE(each.isRight(rules->createNewElementDataIn(0, col)));
            EXPECT_EQ(rules->createNewElementDataIn(0, col)->getElementType(), kElementCandy);
        }
    }
}

TEST_F(RefillTest, WaitingPiecesAndFixedColoursComeInTheirOrder) {
    play({"3", "3", "3", "3", "3", "3"}, {"07", "l1101", "401", "201", "e302", "501"},
         R"("m": 1, "n": {"0": {}, "5": {"a": 5, "b": 5}})");
    getPage()->setToCheckpoint(5);
    const auto getNext = [&] { return rules->createNewElementDataIn(5, 0); };
    EXPECT_EQ(dynamic_cast<EffectData*>(getNext())->getEffectType(), kEffectBomb);
    for (int color : {2, 4}) EXPECT_EQ(getNext()->getElementColor(), color);
    EXPECT_EQ(getNext()->getElementType(), kElementCandy);             // what is locked doesn't come

    play({"1"}, {"101"}, R"("f": 2, "o": {"1": 1, "3": 0},
        "h": {"d": ["1"], "c": [{"a": 0, "b": 0, "c": {"e": [2, 7, 5]}}]})");
    std::string pieces;
    for (int i = 0; i < 4; ++i) {
        const ElementData* piece = rules->createNewElementDataIn(0, 0);
        pieces += piece->getElementType() == kElementDoll ? "doll " : std::to_string(piece->getElementColor()) + " ";
    }
    EXPECT_EQ(pieces, "2 doll 5 1 ");
}

TEST_F(RefillTest, DollsComeWhileTheyAreWanted) {
    play(parse(R"({"k": {"a": {"x": {"a": 2, "b": 1, "c": 11}}}, "l": {"1": {"a": 1, "j": 1, "k": 2, "l": 2, "m": 1,
        "h": {"d": ["3,3"]}, "i": {"2": {"a": 2, "b": ["07,101"]}},
        "g": {"a": {"6": 100}, "b": {"6": 9}, "g": {"6": 1}}}}})"));
    ElementData* doll = rules->createNewElementDataIn(0, 1);
    EXPECT_EQ(doll->getElementType(), kElementDoll);
    rules->setElementData(0, 1, doll);
    EXPECT_TRUE(rules->isDollEnough());
}

TEST_F(RefillTest, TheRateFollowsWhatLiesOnTheBoard) {
    const auto getShare = [&](const Rows& candies) {
        play({"1,1,1"}, candies, R"("g": {"a": {"1": 20}, "d": {"1": 80}, "c": {"1": 1}, "b": {"1": 3}, "g": {"1": 9}})");
        auto* repair = getPage()->getSpecialRepairData();
        auto* candy = getPage()->getElementsLayerData(kElementsLayerCandy);
        int count = 0;
        for (int i = 0; i < 2000; ++i) count += repair->randomSpecialType(candy) == kSpecialRepairRow;
        return count / 20;
    };
    EXPECT_NEAR(getShare({"e102,101,101"}), 80, 4);
    EXPECT_NEAR(getShare({"e102,e102,101"}), 20, 4);
    EXPECT_EQ(getShare({"e102,e102,e102"}), 0);
}

TEST_F(RefillTest, MarksShowTheFirstKindThatComes) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"a": {"4": 0}, "d": {"6": 50}})", ""},
        {R"({"d": {"6": 50}})", "GameElement/Doll/doll.png"},
        {R"({"a": {"10": 5, "12": 5}, "h": {"10": 3}})", "GameElement/Barrier/barrier_3.png"},
        {R"({"a": {"13": 5}, "i": {"13": 2}})", "GameElement/Paint/paint_2_1.png"},
        {R"({"a": {"99": 5}})", ""},
    };
    for (const auto& [repair, frame] : cases) {
        play({"1"}, {}, std::string(R"("g": )") + repair);
        EXPECT_EQ(getPage()->getSpecialRepairData()->getDisplayFrameName(), frame) << repair;
    }
}
