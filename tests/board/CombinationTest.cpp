#include "board/candylayer/CandyLayer.h"
#include "board/rules/MissileController.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Effect.h"
#include "tests/board/BoardTest.h"

namespace {
class CombinationTest : public BoardTest {
protected:
    // Swaps two pieces in the middle of a board where nothing else matches. Gives what they took with them.
    Rows combine(const std::string& pair, bool refills = false) {
        Rows rows = kQuiet;
        rows[4].replace(3, 2, pair);
        begin(rows, refills);
        swap({4, 3}, {4, 4});
        EXPECT_EQ(settle(), "") << pair;
        EXPECT_EQ(game->getMoves(), 19) << pair;
        return getBlast();
    }

    static int count(const Rows& blast) {
        int cells = 0;
        for (const std::string& row : blast) cells += static_cast<int>(std::count(row.begin(), row.end(), 'x'));
        return cells;
    }

    // The special piece that a swap makes of a match; none if it makes none.
    EffectType make(const Rows& rows, const Cell& from, const Cell& to) {
        begin(rows);
        swap(from, to);
        EXPECT_EQ(settle(), "");
        for (const auto& [key, piece] : getBoard()->getElementsLayerData()->getAllElementDataDic()) {
            if (const auto* effect = dynamic_cast<const EffectData*>(piece)) return effect->getEffectType();
        }
        return kEffectNone;
    }

    static inline const Rows kQuiet = {"135246135", "246135246", "135246135", "246135246", "135246135",
                                       "246135246", "135246135", "246135246", "135246135"};
};
}  // namespace

TEST_F(CombinationTest, StripesAndBombsTakeTheirLinesAndAreas) {
    const Rows cross = {"....x....", "....x....", "....x....", "....x....", "xxxxxxxxx",
                        "....x....", "....x....", "....x....", "....x...."};
    EXPECT_EQ(combine("RC"), cross);
    EXPECT_EQ(combine("CC"), cross);
    EXPECT_EQ(combine("RB"), (Rows{"...xxx...", "...xxx...", "...xxx...", "xxxxxxxxx", "xxxxxxxxx",
                                   "xxxxxxxxx", "...xxx...", "...xxx...", "...xxx..."}));
    EXPECT_EQ(combine("BB"), (Rows{".........", "...xxx...", "..xxxxx..", ".xxxxxxx.", ".xxxxxxx.",
                                   ".xxxxxxx.", "..xxxxx..", "...xxx...", "........."}));
}

TEST_F(CombinationTest, MissilesHitWhatIsAroundThemAndTheirTargets) {
    const Rows blast = combine("MM");
    for (int row : {3, 4, 5}) EXPECT_EQ(blast[row].substr(3, 3), "xxx");
    EXPECT_EQ(count(blast), 9 + 3);

    const Rows carried = combine("RM");                     // from where the moved piece has come to
    EXPECT_EQ(carried[3][4], 'x');
    EXPECT_EQ(carried[5][4], 'x');
}

TEST_F(CombinationTest, RocketsWithoutATargetFlyToNoHole) {
    tiles = {"3,0,0,0,"};
    beginWithCodes({"402,00,00,00,"});
    for (int i = 0; i < 20; ++i) {
        const MissileMission* mission = MissileController::sharedInstance()->searchTargetForMissile(kEffectNone, false);
        ASSERT_TRUE(mission && mission->getTargetTileData());
        EXPECT_EQ(mission->getTargetTileData()->getCol(), 0);
    }
}

// They could go from one to the other for ever.
TEST_F(CombinationTest, MoreRocketsArriveThanTheLastTargetTakes) {
    const std::pair<TargetCollectType, const char*> targets[] = {{kTargetDoll, "l107"}, {kTargetLock, "l2109"}};
    for (const auto& [wanted, code] : targets) {
        goal = wanted;
        Rows codes = makeCodes({"MM135", "24624", "1351"});
        codes[2] += std::string(code) + ",";
        beginWithCodes(codes);
        swap({0, 0}, {0, 1});
        EXPECT_EQ(settle(), "") << code;
    }
}

TEST_F(CombinationTest, NobodyMovesWhatWaitsForTheWave) {
    Rows rows = kQuiet;
    rows[4].replace(3, 2, "SS");
    begin(rows, true);
    swap({4, 3}, {4, 4});
    wait(0.5f);
    tap({4, 3});
    tap({4, 4});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 19);
}

TEST_F(CombinationTest, SameColourPiecesTakeAColourOrTheBoard) {
    EXPECT_EQ(count(combine("S1")), 14 + 2);                // every red one, and the two that were swapped
    EXPECT_EQ(count(combine("SS", true)), 81);
    EXPECT_GT(count(combine("SR", true)), 30);
}

TEST_F(CombinationTest, MatchesMakeSpecialPieces) {
    EXPECT_EQ(make({"11211", "35156", "56365", "63536"}, {0, 2}, {1, 2}), kEffectSameColor);
    EXPECT_EQ(make({"11213", "35156", "56365", "63536"}, {0, 2}, {1, 2}), kEffectCol);
    EXPECT_EQ(make({"53162", "35126", "11415", "62563"}, {2, 3}, {2, 2}), kEffectBomb);
    EXPECT_EQ(make({"11356", "15143", "35635", "56356"}, {1, 2}, {1, 1}), kEffectMissile);
    EXPECT_EQ(make({"12356", "11563", "35635", "56356"}, {0, 0}, {0, 1}), kEffectNone);
}
