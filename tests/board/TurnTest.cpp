#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "board/sprites/ClearableSprite.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/Flower.h"
#include "level/model/elements/Paint.h"
#include "level/scene/dialogs/ExitGameAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "tests/board/BoardTest.h"

namespace {
const Rows kStuck = {"135246", "246135", "135246", "246135"};       // a board without a move

class TurnTest : public BoardTest {
protected:
    void removeAllMoves() {
        for (int row = 0; row < 4; ++row) {
            for (int col = 0; col < 6; ++col) {
                const char color = kStuck[static_cast<size_t>(row)][static_cast<size_t>(col)];
                getBoard()->getElementsLayerData()->getElementData(row, col)->setElementColor(ElementColor(color - '0'));
            }
        }
    }

    // Replaces the code of a cell.
    static void put(Rows& codes, const Cell& cell, const std::string& piece) {
        std::string& row = codes[static_cast<size_t>(cell.row)];
        size_t at = 0;
        for (int col = 0; col < cell.col; ++col) at = row.find(',', at) + 1;
        row.replace(at, row.find(',', at) - at, piece);
    }

    bool hasMove() const {
        return !CandyMatchingUtil::getHintElementDatas(game, getBoard()->getElementsLayerData(), rules->getTileLayerData())->isEmpty();
    }
};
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

// Swipes that begin beside a special piece, or that end on what can't be swapped, cost nothing.
TEST_F(TurnTest, OnlyATapSetsOffASpecialPiece) {
    beginWithCodes({"303,e102,l1201,501"});
    swap({0, 0}, {0, 1});
    swap({0, 1}, {0, 2});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 20);
    tap({0, 1});
    EXPECT_EQ(game->getMoves(), 19);
}

// In a long frame the whole swipe arrives at once, also when it crosses several pieces or leaves the first one by its
// corner. Another piece may have been selected by a tap before.
TEST_F(TurnTest, SwipesCountHoweverLongAFrameLasts) {
    using Phase = engine::InputQueue::Phase;
    for (const bool isOtherChosen : {false, true}) {
        for (const engine::Vec2& cells : {engine::Vec2(1, 0), engine::Vec2(3, 0), engine::Vec2(1, 0.9f)}) {
            begin({"12345", "13562", "61354", "54236"});
            if (isOtherChosen) tap({3, 0});
            const engine::Vec2 from = getCellPosition({2, 0}), to = from + cells * (getCellPosition({2, 1}).x - from.x);
            engine::InputQueue::touch(Phase::Began, 0, from);
            engine::InputQueue::touch(Phase::Moved, 0, to);
            engine::InputQueue::touch(Phase::Ended, 0, to);
            EXPECT_EQ(settle(), "");
            EXPECT_EQ(game->getMoves(), 19) << isOtherChosen << " " << cells.x << " " << cells.y;
        }
    }
}

TEST_F(TurnTest, LongFramesShowNoPieceBelowTheCellItFallsTo) {
    begin({"12345", "13562", "61354", "54236", "12345", "13562", "61354", "54236", "12345"});
    for (int row = 3; row < 9; ++row) getBoard()->doItemHammer(row, 0);
    float lowest = 0;
    for (int i = 0; i < 30; ++i) {
        engine::Director::step(0.1f);
        for (const auto& [key, piece] : getBoard()->getAllElementSprite()) {
            lowest = std::min(lowest, piece->getPosition().y - getBoard()->getTilePos(piece->getRow(), piece->getCol()).y);
        }
    }
    EXPECT_EQ(settle(), "");
    EXPECT_GT(lowest, -1);
}

// The glove swaps two pieces. Here a belt takes the first one along, to a cell below a cloud. On the belt it can't be
// swapped: the two pieces would wait for each other for ever. Below the cloud it is out of reach.
TEST_F(TurnTest, TheGloveLeavesWhatABeltTookAlong) {
    tiles = {"3,3,3,3,3", "3,3,3,3,3", "ct13,ct23,3,3,3", "ct03,ct33,3,3,3"};
    const std::string none = "00,00,00,00,00";
    for (const double seconds : {0.05, 1.0}) {
        beginWithCodes(makeCodes({"12345", "13562", "61354", "54236"}), false,
                       R"("8": {"a": 8, "b": )" + toJson({none, none, "c132,00,00,00,00", none}) + "}");
        getBoard()->didTouchInWithItem(getCellPosition({3, 0}), kBoostGlove);
        game->setWillConvey(true);
        wait(seconds);
        EXPECT_EQ(getBoard()->isConveying(), seconds < 1);
        EXPECT_EQ(getBoard()->didTouchInWithItem(getCellPosition({0, 4}), kBoostGlove), kItemWaits)
            << "after " << seconds;
        EXPECT_EQ(settle(), "");
    }
}

// The quit dialog opens while the first move is still on its way, so it asks as if no move had been made.
TEST_F(TurnTest, QuittingAsksAgainWhenAMoveWasMade) {
    begin({"12345", "13562", "61354", "54236"});
    Fingers::pause = 0;
    swap({2, 0}, {2, 1});
    pressBack();
    Fingers::pause = 0.05;
    ASSERT_FALSE(game->getIsMoved());
    wait(1);
    ASSERT_TRUE(tapButton("Quit"));
    wait(1);
    EXPECT_EQ(game->getGameStatus(), kGamePlaying);
    EXPECT_TRUE(find<ExitGameAlert>());
}

// An obstacle disappears with its last hit and counts for its goal. A pinata doesn't count, only the candies that it
// throws do. The board comes to rest after each hit.
TEST_F(TurnTest, ObstaclesGoHitByHit) {
    const struct {
        std::string code;
        int hits;
        TargetCollectType goal;
        int collected;
    } cases[] = {
        {"303", 3, kTargetLuggage, 1}, {"l209", 2, kTargetTyre, 1}, {"01208", 2, kTargetRing, 1},
        {"301|10108", 1, kTargetBarrier, 1}, {"0101|l113", 2, kTargetTie, 1}, {"16", 10, kTargetLipstick, 9},
        {"322", 3, kTargetStatue, 1}, {"c45623", 3, kTargetFridge, 3}, {"324", 3, kTargetPinataCandy, 0},
        {"326", 1, kTargetFirework, 1}, {"0101|l227", 2, kTargetBow, 1}, {"l2429", 2, kTargetPaint, 1},
        {"1230", 2, kTargetNestBird, 1}, {"c1230g131", 4, kTargetGasCan, 1}, {"w2301", 3, TargetCollectType(3), 1},
        {"l2301", 3, TargetCollectType(3), 1},
    };
    for (const auto& [code, expectedHits, wanted, collected] : cases) {
        Rows codes = makeCodes({"246135", "135246", "246135", "135246", "246135", "135246"});
        const bool isLarge = code == "16" || code == "c45623" || code == "c1230g131";
        put(codes, {2, 2}, code);
        if (isLarge) for (const Cell& cell : {Cell{2, 3}, Cell{3, 2}, Cell{3, 3}}) put(codes, cell, "00");
        goal = wanted;
        beginWithCodes(codes, true);
        const engine::RefPtr<ElementSprite> piece(getBoard()->getElementSprite(2, 2));
        ASSERT_TRUE(piece) << code;
        int hits = 0;
        for (; piece->getParent() && hits < 12; ++hits) {
            getBoard()->doItemHammer(piece->getRow() + isLarge, piece->getCol() + isLarge);     // the last cell of a large piece
            ASSERT_EQ(settle(), "") << code << " after " << hits << " hits";
        }
        EXPECT_EQ(hits, expectedHits) << code;
        EXPECT_EQ(game->getCurrentTargetItem(goal)->getCurrentCollectedNum(), collected) << code;
    }
}

// Each case sets off a stripe in the second row. It starts on a cell with water, which it spreads along the row.
TEST_F(TurnTest, GoalsOnAllLayersAreCollected) {
    const struct {
        TargetCollectType goal;
        ElementsLayerType layer;
        Cell cell;
        std::string code;
        int collected;
    } cases[] = {
        {kTargetDoll, kElementsLayerCandy, {0, 3}, "07", 1},
        {kTargetDuck, kElementsLayerCandy, {2, 4}, "15", 1},
        {kTargetCar, kElementsLayerCandy, {1, 5}, "0105|0205|b0e010", 1},
        {kTargetLock, kElementsLayerCandy, {1, 2}, "l1601", 1},
        {kTargetCarpet, kElementsLayerCandy, {1, 2}, "601", 5},
        {kTargetPerfume, kElementsLayerPerfume, {1, 2}, "011104", 1},
        {kTargetLouvers, kElementsLayerLouvers, {1, 2}, "0102|17", 1},
        {kTargetBoard, kElementsLayerSideBoard, {1, 2}, "r0b120", 1},
        {kTargetCloud, kElementsLayerCloud, {1, 2}, "c132", 1},
    };
    tiles = {"3,3,3,3,3,3,", "3,3,3,2,3,3,", "3,3,3,3,3,3,", "3,3,3,3,3,3,"};       // dolls may leave from the second row
    for (const auto& each : cases) {
        const bool isPiece = each.layer == kElementsLayerCandy;
        Rows codes = makeCodes({"135246", "R46135", "135246", "246135"}), water(4, "00,00,00,00,00,00,"), other = water;
        put(water, {1, 0}, "14");
        if (each.goal == kTargetPerfume) put(water, {1, 2}, "105");                 // a flower over the perfume
        put(isPiece ? codes : other, each.cell, each.code);
        const std::string type = std::to_string(each.layer);
        const std::string layer = ", \"" + type + R"(": {"a": )" + type + R"(, "b": )" + toJson(other) + "}";
        goal = each.goal;
        beginWithCodes(codes, false, R"("1": {"a": 1, "b": )" + toJson(water) + "}" + (isPiece ? "" : layer));
        EXPECT_EQ(game->getCurrentTargetItem(goal)->getCurrentCollectedNum(), 0) << goal;
        tap({1, 0});
        EXPECT_EQ(settle(), "") << goal;
        EXPECT_EQ(game->getCurrentTargetItem(goal)->getCurrentCollectedNum(), each.collected) << goal;
    }
}

// The third hit makes a crystal colour four candies, and a pinata throw three candies of its own.
TEST_F(TurnTest, TheThirdHitGivesCandies) {
    for (const std::string code : {"0100|0105|0300|0305|121", "0100|0105|0300|324"}) {
        Rows codes = makeCodes({"246352", "352436", "243625", "526342"});
        codes[0] = "201,401," + code + ",301,501,201,";
        beginWithCodes(codes);
        for (const int expected : {0, 0, static_cast<int>(std::count(code.begin(), code.end(), '|'))}) {
            getBoard()->doItemHammer(0, 2);
            EXPECT_EQ(settle(), "");
            int given = 0;
            for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) {
                const ElementData* piece = sprite->getElementData();
                const bool isRed = piece->getElementType() == kElementCandy && piece->getElementColor() == kElementColorRed;
                given += isRed || piece->getElementType() == kElementPinataCandy;
            }
            EXPECT_EQ(given, expected) << code;
        }
    }
}

// If a car broke the ice, it would then wait for ever for a piece that it can't clear.
TEST_F(TurnTest, CarsStopBeforeWhatIsFrozenInTheirWay) {
    for (const std::string inside : {"06", "07", "15", "121", "d128", "c0112", "l113"}) {
        Rows codes = makeCodes({"246135", "135246", "246135"});
        codes[1] = "0100|0101|0102|b0e010," + inside + "|10108,b0e110,201,401,601,";
        beginWithCodes(codes);
        getBoard()->doItemHammer(1, 0);
        EXPECT_EQ(settle(), "") << inside;
        getBoard()->doItemHammer(1, 1);
        EXPECT_EQ(settle(), "") << inside << " without ice";
    }
}

// A swap without a match is undone. That would bring a doll back into the way of a car that has set off meanwhile.
TEST_F(TurnTest, CarsLetSwapsEndFirst) {
    Fingers::pause = 0;
    for (int frames = 10; frames < 30; frames += 2) {
        Rows codes = makeCodes({"246135", "135246", "246135", "135246"});
        codes[1] = "0100|0101|0102|b0e010,07,501,201,401,601,";
        beginWithCodes(codes);
        getBoard()->doItemHammer(1, 0);
        wait(frames / 60.0);
        swap({1, 1}, {0, 1});
        EXPECT_EQ(settle(), "") << frames;
    }
    Fingers::pause = 0.05;
}

// One match opens half of the lock and unwraps the stripe beside it. A match hits each piece only once, and the later
// hit of that stripe counts as part of it, so the lock refuses it. The car must still clear the lock.
TEST_F(TurnTest, CarsClearWhatHasRefusedAHit) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|b0e010,l2101,101,301,w1e102,201,", "401,501,601,201,301,501,"});
    swap({0, 3}, {1, 3});
    EXPECT_EQ(settle(), "");
    tap({1, 4});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 18);
}

// The candy in the car's way falls below the next cloud, where the car can't reach it. The doll above it must not fall
// into the car's cell.
TEST_F(TurnTest, CarsForgetWhatFellOutOfTheirWay) {
    for (int frames = 0; frames < 40; frames += 4) {
        beginWithCodes({"401,07,501,", "0100|0101|0102|b0e010,301,401,", "601,201,101,", "301,501,201,"}, false,
                       R"("8": {"a": 8, "b": ["00,00,00", "00,c232,00", "00,c232,00", "00,00,00"]})");
        getBoard()->doItemHammer(1, 0);
        wait(frames / 60.0);
        getBoard()->doItemHammer(3, 1);
        EXPECT_EQ(settle(), "") << frames;
    }
}

// A car changes places with a doll in its way. The second car meets the doll while it still moves past the first one.
TEST_F(TurnTest, CarsPassADollOneAfterTheOther) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|0103|b0e010,0101|0102|0103|b0e010,07,301,501,201,"});
    for (const int col : {0, 1}) getBoard()->doItemHammer(1, col);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 0)->getElementData()->getElementType(), kElementDoll);
}

// A car changes places with a doll in its way. Here a tyre disappears in the very frame in which the car reaches its
// cell, so the car has no cell yet that the doll could take.
TEST_F(TurnTest, CarsPassADollBehindATyre) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|0103|0104|b0e010,109,07,301,501,201,", "401,501,601,201,301,501,"});
    for (int i = 0; i < 3; ++i) getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 3)->getElementData()->getElementType(), kElementCar);
}

// The car starts again when the frozen doll has fallen out of its way.
TEST_F(TurnTest, CarsGoOnWhenTheWayIsFree) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|b0e010,07|10108,101,301,501,201,", "401,501,601,201,301,501,"});
    getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    getBoard()->doItemHammer(2, 1);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 1)->getElementData()->getElementType(), kElementCar);
}

TEST_F(TurnTest, CarsShareAGarage) {
    goal = kTargetCar;
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|0103|b0e010,0101|0102|0103|b0e010,201,b0e110,501,201,",
                    "401,501,601,201,301,501,"});
    const auto hasGarage = [this] {
        return getBoard()->getElementSprite(1, 3)->getElementData()->getElementType() == kElementCar;
    };
    for (const int start : {1, 0}) {
        for (int col = start; col < 3; ++col) {
            EXPECT_TRUE(hasGarage());
            getBoard()->doItemHammer(1, col);
            EXPECT_EQ(settle(), "");
        }
        EXPECT_EQ(game->getCurrentTargetItem(goal)->getCurrentCollectedNum(), 2 - start);
    }
    EXPECT_FALSE(hasGarage());
}

// Otherwise the car would drive into the other car's garage, and never come out.
TEST_F(TurnTest, CarsWaitUntilAnothersGarageHasGone) {
    beginWithCodes({"301,201,0002|0102|b0e010,101,401,601,", "0100|0101|0102|0103|b0e010,201,b0e110,301,501,201,", "401,501,601,201,301,501,"});
    for (int i = 0; i < 2; ++i) getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    getBoard()->doItemHammer(0, 2);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 2)->getElementData()->getElementType(), kElementCar);
}

// A match beside a paint bucket fills it by one level if it has the bucket's colour. A bucket without a colour takes
// that of the match.
TEST_F(TurnTest, PaintTakesItsOwnColour) {
    const struct {
        const char *code, *after;
    } cases[] = {{"l2029", "2 1"}, {"l2129", "3 1"}, {"l2429", "2 4"}};
    for (const auto& each : cases) {
        Rows codes = makeCodes({"226135", "132541", "246115"});
        codes.push_back(std::string("101,301,501,201,401,") + each.code + ",");
        beginWithCodes(codes);
        const engine::RefPtr<ElementData> piece(getBoard()->getElementsLayerData()->getElementData(3, 5));
        swap({1, 5}, {2, 5});
        EXPECT_EQ(settle(), "");
        const auto* bucket = dynamic_cast<const PaintData*>(piece.get());
        const std::string after = std::to_string(bucket->getPaintLevel()) + " " + std::to_string(bucket->getElementColor());
        EXPECT_EQ(after, each.after) << each.code;
    }
}

TEST_F(TurnTest, MatchesHitTheWallsAroundThem) {
    const Rows codes = makeCodes({"226135", "132541", "246115", "351246"});
    const std::string none = "00,00,00,00,00,00";
    const Rows sides = {none, "00,00,r0b320,00,00,00", "00,00,r0b320,00,00,00", none};
    const Rows bottoms = {none, "00,00,00,r1b320,00,00", "00,00,r1b320,r1b320,00,00", none};
    beginWithCodes(codes, false, R"("6": {"a": 6, "b": )" + toJson(sides) + R"(}, "7": {"a": 7, "b": )" + toJson(bottoms) + "}");
    swap({1, 5}, {2, 5});                           // three at the end of the third row
    EXPECT_EQ(settle(), "");
    const auto getLevel = [this](int row, int col, ElementsLayerType layer) {
        const auto* wall = dynamic_cast<const BoardData*>(rules->getElementData(row, col, layer));
        return wall ? wall->getBoardLevel() : 0;
    };
    EXPECT_EQ(getLevel(2, 2, kElementsLayerSideBoard), 2);
    EXPECT_EQ(getLevel(1, 3, kElementsLayerBottomBoard), 2);
    EXPECT_EQ(getLevel(2, 3, kElementsLayerBottomBoard), 2);
    EXPECT_EQ(getLevel(1, 2, kElementsLayerSideBoard), 3);
    EXPECT_EQ(getLevel(2, 2, kElementsLayerBottomBoard), 3);
}

// The last hit may come while the box still plays the animation of the one before.
TEST_F(TurnTest, TheThirdHitSpringsAJackBox) {
    Rows codes = makeCodes({"246135", "135246", "246135"});
    codes[1] = "d428,301,501,201,401,601,";
    beginWithCodes(codes);
    auto* box = dynamic_cast<ClearableSprite*>(getBoard()->getElementSprite(1, 0));
    ASSERT_TRUE(box);
    box->getClearableElementData()->setClearDelay(1);
    box->clear();
    box->additionalClear(0);
    wait(1.05f);
    box->additionalClear(0);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBlast()[1], ".xxxxx");
}

// A stripe that starts on water spreads it along its row. Cells with locked pieces stay dry, and the tyre stops it.
TEST_F(TurnTest, StripesSpreadWater) {
    Rows codes = makeCodes({"13524613", "24613524", "13524613", "24613524"});
    codes[0] = "e102,301,l1501,00,l1526,601,109,301,";
    const std::string none = "00,00,00,00,00,00,00,00";
    beginWithCodes(codes, false, R"("1": {"a": 1, "b": )" + toJson({"14,00,00,00,00,00,00,00", none, none, none}) + "}");
    tap({0, 0});
    EXPECT_EQ(settle(), "");
    std::string watered;
    for (int col = 0; col < 8; ++col) watered += rules->isWatered(0, col) ? '~' : '.';
    EXPECT_EQ(watered, "~~.~.~..");
}

// The moved candy makes a match with a piece on water. The stripe that changed places with it carries the water on.
TEST_F(TurnTest, StripesTakeWaterFromTheMatchBesideThem) {
    const std::string none = "00,00,00,00,00,00";
    beginWithCodes(makeCodes({"352462", "463523", "241C11", "352462", "463523"}), false,
                   R"("1": {"a": 1, "b": )" + toJson({none, none, "00,00,00,00,00,14", none, none}) + "}");
    swap({2, 2}, {2, 3});
    EXPECT_EQ(settle(), "");
    for (int row = 0; row < 5; ++row) EXPECT_TRUE(rules->isWatered(row, 2)) << row;
}

// A flower lies under a piece. It is hit when that piece is cleared, or by the stripe itself where there is no piece.
TEST_F(TurnTest, StripesHitEachFlowerOnce) {
    Rows codes = makeCodes({"135246", "246135", "135246", "246135"});
    codes[0] = "e102,301,00,303,401,601,";
    const std::string none = "00,00,00,00,00,00";
    beginWithCodes(codes, false, R"("1": {"a": 1, "b": )" + toJson({"305,305,305,305,00,00", none, none, none}) + "}");
    tap({0, 0});
    EXPECT_EQ(settle(), "");
    std::string levels;
    for (int col = 0; col < 4; ++col) {
        const auto* flower = dynamic_cast<FlowerData*>(rules->getElementData(0, col, kElementsLayerWater));
        levels += flower ? std::to_string(flower->getFlowerLevel()) : "-";
    }
    EXPECT_EQ(levels, "2223");
}

TEST_F(TurnTest, CloudsAndClothsFreeWhatIsUnderThem) {
    const std::string none = "00,00,00,00,00,00";
    beginWithCodes(makeCodes({"246135", "135246", "246135", "135246"}), true,
                   R"("5": {"a": 5, "b": )" + toJson({none, "00,00,00,c00n02w02h02t0219,00,00", none, none}) + R"(},
                      "8": {"a": 8, "b": )" + toJson({none, "00,c232,00,00,00,00", none, none}) + "}");
    EXPECT_TRUE(rules->isClouded(1, 1));
    EXPECT_TRUE(getBoard()->getElementSprite(2, 4)->getElementData()->getIsCovered());
    for (int i = 0; i < 2; ++i) {
        getBoard()->doItemHammer(1, 1);
        EXPECT_EQ(settle(), "");
    }
    EXPECT_FALSE(rules->isClouded(1, 1));

    for (int i = 0; i < 20 && getBoard()->getElementSprite(2, 4)->getElementData()->getIsCovered(); ++i) {
        for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) {
            const ElementData* piece = sprite->getElementData();
            if (piece->getElementColor() != kElementColorYellow || piece->getIsCovered()) continue;
            getBoard()->doItemHammer(piece->getRow(), piece->getCol());
            break;
        }
        EXPECT_EQ(settle(), "");
    }
    EXPECT_FALSE(getBoard()->getElementSprite(2, 4)->getElementData()->getIsCovered());
}

// Each hit removes one thing: first the blind, then the cloud, then the candy.
TEST_F(TurnTest, HitsGoThroughWhateverCoversACell) {
    const std::string none = "00,00,00,00";
    beginWithCodes(makeCodes({"1352", "2431", "5626", "1546"}), false,
                   R"("4": {"a": 4, "b": )" + toJson({"0000|17,00,00,00", none, none, none}) + R"(}, "8": {"a": 8, "b": )"
                   + toJson({"c132,00,00,00", none, none, none}) + "}");
    for (int hits = 0; hits < 3; ++hits) {
        EXPECT_TRUE(getBoard()->getElementSprite(0, 0));
        getBoard()->doItemHammer(0, 0);
        EXPECT_EQ(settle(), "");
    }
    EXPECT_FALSE(getBoard()->getElementSprite(0, 0));
}

TEST_F(TurnTest, ABoardWithoutAMoveIsShuffled) {
    const Rows stuck = {"135246", "246135", "135246", "246135", "135246", "246135"};
    begin(stuck);
    const auto eachPiece = [this, &stuck](const auto& function) {
        for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) {
            function(sprite, stuck[static_cast<size_t>(sprite->getRow())][static_cast<size_t>(sprite->getCol())] - '0');
        }
    };
    eachPiece([](ElementSprite* sprite, int color) {        // makes the board stuck again, in the middle of the play
        sprite->getElementData()->setElementColor(ElementColor(color));
        sprite->refreshSprite();
    });
    getBoard()->setIsNeedCheck();
    wait(0.5f);
    EXPECT_EQ(game->getGameStatus(), kGameReshuffling);
    swap({2, 2}, {2, 3});                                   // the board ignores touches during a shuffle
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 20);
    EXPECT_TRUE(hasMove());
    EXPECT_EQ(getBoard()->getAllElementSprite().size(), 36);
    eachPiece([](const ElementSprite* sprite, int) {
        const auto* picture = dynamic_cast<const engine::Sprite*>(sprite->getPictureNode());
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->getSpriteFrame(), engine::SpriteFrameCache::getFrame(sprite->getElementData()->getFrameName()));
        EXPECT_TRUE(sprite->isVisible());
        EXPECT_EQ(sprite->getOpacity(), 255);
    });

    begin({"12", "34"});                                    // too small for any move
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// Crystals may change colours during a shuffle, so that the board has no move again.
TEST_F(TurnTest, AShuffledBoardIsLookedAtOnceMore) {
    begin(kStuck);
    for (int i = 0; i < 2; ++i) {
        removeAllMoves();
        getBoard()->setIsNeedCheck();
        wait(0.5f);
        EXPECT_EQ(game->getGameStatus(), kGameReshuffling);
    }
    EXPECT_EQ(settle(), "");
    EXPECT_TRUE(hasMove());
}

// The last move leaves a board without a move, which has to be shuffled. The player pays for more moves at once.
TEST_F(TurnTest, APlayOnWaitsForTheShuffle) {
    begin(kStuck);
    removeAllMoves();
    game->setWillFail(true);
    wait(0.5);
    auto* offer = find<OutOfMovesAlert>();
    ASSERT_TRUE(offer);
    offer->setIsPlayOn(true);
    offer->dismiss();
    EXPECT_EQ(settle(), "");
    for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) EXPECT_TRUE(sprite->isVisible());
}

TEST_F(TurnTest, TheLastMoveCanWin) {
    Rows codes = makeCodes({"226135", "132541", "246115"});
    codes.push_back("101,301,501,201,401,103,");
    beginWithCodes(codes, false, "", 1);
    game->getCurrentTargetItem(kTargetLuggage)->setTargetCollectedNum(1);
    swap({1, 5}, {2, 5});                           // makes a match beside the luggage
    wait(30);
    EXPECT_EQ(game->getGameStatus(), kGameWon);
}

// A doll at the edge of an area normally leads to the next area. During the bonus after a win it must not.
TEST_F(TurnTest, TheLastBonusLeavesNoArea) {
    Rows codes = makeCodes({"246135", "135246", "246135"});
    codes.push_back("101,301,07,201,401,601");
    beginWithCodes(codes);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    game->setWillWin(true);
    wait(30);
    EXPECT_EQ(game->getGameStatus(), kGameWon);
}

// Reached goals lead from the upper area of a page to the lower one, and then to the next page.
TEST_F(TurnTest, GoalsLeadOnThroughTheLevel) {
    areaRows = 3;
    Rows codes = makeCodes({"246135", "135246", "246135", "135246", "246135", "135246"});
    for (const int row : {1, 4}) put(codes, {row, 2}, "103");
    beginWithCodes(codes);
    for (int area = 0; area < 3; ++area) {
        const GamePageData* page = game->getCurrentGamePageData();
        EXPECT_EQ(page->getCurCheckpointIndex(), area);
        page->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetLuggage);
        getBoard()->doItemHammer(area == 1 ? 4 : 1, 2);
        wait(5);
        EXPECT_EQ(settle(), "");
    }
}

// The goal needs more dolls than there are. Still a doll or a car at the edge of its area must lead to the next one.
TEST_F(TurnTest, DollsAndCarsLeadToTheNextArea) {
    areaRows = 3;
    const struct {
        const char* piece;
        int row, nextArea;
    } cases[] = {{"07", 1, 0}, {"07", 2, 1}, {"0100|0200|0300|b0e010", 1, 0}, {"0200|0300|0400|b0e010", 2, 1}};
    for (const auto& each : cases) {
        Rows codes = makeCodes({"246135", "135246", "W46135", "135246", "246135", "135246"});
        put(codes, {each.row, 0}, each.piece);
        beginWithCodes(codes);
        const auto* page = game->getCurrentGamePageData();
        page->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
        getBoard()->setIsNeedCheck();
        wait(5);
        EXPECT_EQ(settle(), "");
        EXPECT_EQ(page->getCurCheckpointIndex(), each.nextArea) << each.piece;
    }
}

// A doll at the edge of an area leads to the next one, but here there is none.
TEST_F(TurnTest, TheLastAreaEndsWithItsMoves) {
    Rows codes = makeCodes({"226135", "132541", "246115"});
    codes.push_back("101,301,07,201,401,601,");
    beginWithCodes(codes, false, "", 1);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    swap({1, 5}, {2, 5});
    wait(10);
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// A doll at the edge doesn't keep the last area from being shuffled.
TEST_F(TurnTest, TheLastAreaIsShuffled) {
    Rows codes = makeCodes(kStuck);
    codes.push_back("101,301,07,201,401,601,");
    beginWithCodes(codes);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    removeAllMoves();
    getBoard()->setIsNeedCheck();
    EXPECT_EQ(settle(), "");
    EXPECT_TRUE(hasMove());
}

// A hit on one bow also removes the bow that is tied to it, here under a blind. No piece may fall into its cell, as it
// could be swapped there without being seen.
TEST_F(TurnTest, NothingFallsUnderBlinds) {
    const std::string none = "00,00,00,00";
    beginWithCodes({"0001|l127,0000|l127,301,501", "201,401,601,101", "401,201,101,601", "601,301,201,401"}, true,
                   R"("4": {"a": 4, "b": )" + toJson({"0000|17,00,00,00", none, none, none}) + "}");
    getBoard()->doItemHammer(0, 1);
    EXPECT_EQ(settle(), "");
    EXPECT_FALSE(getBoard()->getElementSprite(0, 0));
    getBoard()->doItemHammer(0, 0);
    EXPECT_EQ(settle(), "");
    EXPECT_TRUE(getBoard()->getElementSprite(0, 0));
}

TEST_F(TurnTest, BeltsCarryPiecesFromUnderBlinds) {
    const std::string none = "00,00,00,00";
    tiles = {"ct13,ct13,ct23,3,", "ct03,ct33,ct33,3,", "3,3,3,3,", "3,3,3,3,", "3,3,3,3,"};
    beginWithCodes(makeCodes({"1352", "2431", "5626", "1546", "3265"}), false,
                   R"("4": {"a": 4, "b": )" + toJson({"0000|17,00,00,00", none, none, none, none}) + "}");
    const engine::RefPtr<ElementSprite> covered(getBoard()->getElementSprite(0, 0));
    const engine::RefPtr<ElementSprite> next(getBoard()->getElementSprite(1, 0));
    ASSERT_TRUE(covered->getElementData()->getIsCovered());
    swap({4, 2}, {4, 3});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(0, 1), covered.get());
    EXPECT_FALSE(covered->getElementData()->getIsCovered());
    EXPECT_TRUE(covered->isAtRest());
    EXPECT_TRUE(next->getElementData()->getIsCovered());
    EXPECT_FALSE(next->isAtRest());
}

// A full crystal waits until there are candies that it can colour. Until then it must refuse hits, also after a ride on
// a belt: a hit that is still running when the crystal colours the candies would never end.
TEST_F(TurnTest, FullCrystalsWaitOnBelts) {
    tiles = {"ct13,ct23,3,3,", "ct03,ct33,3,3,"};
    beginWithCodes({"521,103,501,501,", "501,103,e102,501,"});
    const engine::RefPtr<ElementSprite> crystal(getBoard()->getElementSprite(0, 0));
    for (int i = 0; i < 3; ++i) {
        getBoard()->doItemHammer(0, 0);
        EXPECT_EQ(settle(), "");
    }
    game->setWillConvey(true);
    wait(2);
    getBoard()->doItemHammer(crystal->getRow(), crystal->getCol());
    wait(0.6);
    for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) {
        if (sprite->getElementData()->getElementType() == kElementCandy) sprite->getElementData()->setElementColor(kElementColorRed);
    }
    EXPECT_EQ(settle(), "");
}

// A belt takes a selected candy below a blind. Then it is no longer selected, and the next touch starts anew.
TEST_F(TurnTest, BeltsTakeChosenPiecesAway) {
    const std::string none = "00,00,00,00";
    tiles = {"ct13,ct13,ct23,3,", "ct03,ct33,ct33,3,", "3,3,3,3,", "3,3,3,3,"};
    beginWithCodes(makeCodes({"1352", "2431", "5526", "1453"}), false,
                   R"("4": {"a": 4, "b": )" + toJson({"0000|17,00,00,00", none, none, none}) + "}");
    tap({1, 0});
    game->setWillConvey(true);
    wait(2);
    ASSERT_TRUE(getBoard()->getElementSprite(0, 0)->getElementData()->getIsCovered());
    swap({2, 2}, {3, 2});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 19);
}

// Wrapped special pieces don't combine. So both must move to their new cells: a partner that combines would stay in its
// old one.
TEST_F(TurnTest, WrappedSpecialPiecesEndInTheirCells) {
    beginWithCodes({"201,301,401,101,101,501,", "e202,w2e302,501,201,601,101,", "601,201,301,401,501,301,"});
    swap({1, 0}, {1, 1});
    EXPECT_EQ(settle(), "");
    const ElementSprite* piece = getBoard()->getElementSprite(1, 0);
    ASSERT_TRUE(piece);
    EXPECT_EQ(piece->getPosition(), getBoard()->getTilePos(1, 0));
}

// The only match needs a cell below a cloud, which can't be touched. So the level is lost.
TEST_F(TurnTest, NoMoveLeadsUnderACloud) {
    beginWithCodes({"101,00,101,101,"}, false, R"("8": {"a": 8, "b": ["00,c132,00,00"]})");
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// The special pieces that a player gets for playing on may replace the candies of the hint that was already chosen.
TEST_F(TurnTest, HintsKnowWhatAPlayOnHasBrought) {
    begin({"1121", "3456"});
    getBoard()->placePlayOnItem(kItemBomb, 8);
    wait(7);
    int shown = 0;
    for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) shown += sprite->findAction(1) != nullptr;
    EXPECT_EQ(shown, 1);                                    // the hint shows one bomb that moves to the other
}
