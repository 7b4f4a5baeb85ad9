#include <set>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/MissileController.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Luggage.h"
#include "level/model/elements/RingBox.h"
#include "tests/board/BoardTest.h"

namespace {
class CombinationTest : public BoardTest {
protected:
    // Swaps two pieces in the middle of a board where nothing else matches. Returns the cells that they cleared.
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

    using Places = std::set<std::string>;

    // The cells that a missile may choose as its target when it carries this effect.
    static Places aim(EffectType carried) {
        Places places;
        const auto add = [&places](const auto* target) {
            places.insert(std::to_string(target->getRow()) + std::to_string(target->getCol()));
        };
        for (int i = 0; i < 100; ++i) {
            const MissileMission* mission = MissileController::sharedInstance()->searchTargetForMissile(carried, false);
            if (mission->getTargetElementData()) add(mission->getTargetElementData());
            else add(mission->getTargetTileData());
        }
        return places;
    }

    // Swaps two pieces and returns the special piece that their match makes, if any.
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

    const Rows carried = combine("RM");                     // hits the neighbours of (4, 4), where the swap ends
    EXPECT_EQ(carried[3][4], 'x');
    EXPECT_EQ(carried[5][4], 'x');
    EXPECT_GT(count(carried), 5 + 1);                       // the missile carries the stripe to its target
}

TEST_F(CombinationTest, MissilesWithoutATargetFlyToNoHole) {
    tiles = {"3,0,0,0,"};
    beginWithCodes({"402,00,00,00,"});
    for (int i = 0; i < 20; ++i) {
        const MissileMission* mission = MissileController::sharedInstance()->searchTargetForMissile(kEffectNone, false);
        ASSERT_TRUE(mission && mission->getTargetTileData());
        EXPECT_EQ(mission->getTargetTileData()->getCol(), 0);
    }
}

// The goal is luggage. A missile flies to a cell where the effect that it carries hits the most pieces of luggage.
TEST_F(CombinationTest, MissilesGoWhereMostOfTheGoalIs) {
    beginWithCodes({"201,401,601,201,401,601,", "103,501,301,401,201,103,", "401,201,601,501,301,201,",
                    "301,601,201,401,501,103,", "601,501,401,201,601,103,"});
    EXPECT_EQ(aim(kEffectNone), (Places{"10", "15", "35", "45"}));
    EXPECT_EQ(aim(kEffectRow), (Places{"10", "15"}));
    EXPECT_EQ(aim(kEffectCol), (Places{"15", "35", "45"}));
    EXPECT_EQ(aim(kEffectBomb), (Places{"24", "25", "34"}));
}

// Missiles first hit what blocks the way to a goal, such as an obstacle below a doll.
TEST_F(CombinationTest, MissilesOpenTheWayToTheGoal) {
    const struct {
        TargetCollectType wanted;
        std::string top, middle;                            // codes in the first column
        Places expected;
    } cases[] = {
        {kTargetDoll, "07", "303", {"10"}},
        {kTargetDoll, "07", "501", {"10", "20"}},
        {kTargetLock, "501", "l2501", {"10"}},
        {TargetCollectType(kElementColorRed), "101", "l1101", {"10"}},
        {TargetCollectType(kElementColorRed), "101", "501", {"00"}},
    };
    for (const auto& each : cases) {
        goal = each.wanted;
        beginWithCodes({each.top + ",201,301,401,", each.middle + ",301,201,601,", "601,201,401,301,"});
        EXPECT_EQ(aim(kEffectNone), each.expected) << each.wanted << " " << each.middle;
    }
}

// Missiles that are left over could fly from one target to the other for ever.
TEST_F(CombinationTest, MoreMissilesArriveThanTheLastTargetTakes) {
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

// Two same-colour pieces send a wave over the board. If it starts on water, it spreads the water to all cells except
// those whose piece survives the hit.
TEST_F(CombinationTest, AWaveHitsEachPieceOnce) {
    const std::string none = "00,00,00,00,00,00";
    for (const std::string water : {"00", "14"}) {
        Rows codes = makeCodes({"135246", "24SS35", "135246", "246135"});
        codes[2] = "101,301,303,201,01308,601,";
        beginWithCodes(codes, false, R"("1": {"a": 1, "b": )"
                       + toJson({none, "00,00," + water + "," + water + ",00,00", none, none}) + "}");
        const engine::RefPtr luggage(dynamic_cast<LuggageData*>(getBoard()->getElementsLayerData()->getElementData(2, 2)));
        const engine::RefPtr box(dynamic_cast<RingBoxData*>(getBoard()->getElementsLayerData()->getElementData(2, 4)));
        swap({1, 2}, {1, 3});
        wait(8);
        EXPECT_EQ(luggage->getLuggageLevel(), 2);
        EXPECT_EQ(box->getRingBoxLevel(), 2);
        EXPECT_EQ(rules->isWatered(3, 5), water == "14");
        EXPECT_FALSE(rules->isWatered(2, 2));
    }
}

TEST_F(CombinationTest, MatchesMakeSpecialPieces) {
    EXPECT_EQ(make({"11211", "35156", "56365", "63536"}, {0, 2}, {1, 2}), kEffectSameColor);
    EXPECT_EQ(make({"11213", "35156", "56365", "63536"}, {0, 2}, {1, 2}), kEffectCol);
    EXPECT_EQ(make({"53162", "35126", "11415", "62563"}, {2, 3}, {2, 2}), kEffectBomb);
    EXPECT_EQ(make({"11356", "15143", "35635", "56356"}, {1, 2}, {1, 1}), kEffectMissile);
    EXPECT_EQ(make({"12356", "11563", "35635", "56356"}, {0, 0}, {0, 1}), kEffectNone);
}
