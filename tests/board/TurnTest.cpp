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
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/Paint.h"
#include "level/scene/dialogs/ExitGameAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "tests/board/BoardTest.h"

namespace {
const Rows kStuck = {"135246", "246135", "135246", "246135"};       // there is no move on it

class TurnTest : public BoardTest {
protected:
    void takeAllMoves() {
        for (int row = 0; row < 4; ++row) {
            for (int col = 0; col < 6; ++col) {
                const char color = kStuck[static_cast<size_t>(row)][static_cast<size_t>(col)];
                getBoard()->getElementsLayerData()->getElementData(row, col)->setElementColor(ElementColor(color - '0'));
            }
        }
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

// Swipes that begin beside it, or that end on what can't be swapped, cost nothing.
TEST_F(TurnTest, OnlyATapSetsOffASpecialPiece) {
    beginWithCodes({"303,e102,l1201,501"});
    swap({0, 0}, {0, 1});
    swap({0, 1}, {0, 2});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 20);
    tap({0, 1});
    EXPECT_EQ(game->getMoves(), 19);
}

// In a long frame the finger comes, reaches the next piece and goes. Another piece may have been chosen before.
TEST_F(TurnTest, SwipesCountHoweverLongAFrameLasts) {
    using Phase = engine::InputQueue::Phase;
    for (const bool isOtherChosen : {false, true}) {
        begin({"12345", "13562", "61354", "54236"});
        if (isOtherChosen) tap({3, 0});
        engine::InputQueue::touch(Phase::Began, 0, getPlace({2, 0}));
        engine::InputQueue::touch(Phase::Moved, 0, getPlace({2, 1}));
        engine::InputQueue::touch(Phase::Ended, 0, getPlace({2, 1}));
        EXPECT_EQ(settle(), "");
        EXPECT_EQ(game->getMoves(), 19) << isOtherChosen;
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

// While the first candy rides, the two would wait for each other for ever. Here it ends below a cloud, out of reach.
TEST_F(TurnTest, TheGloveLeavesWhatABeltTookAlong) {
    tiles = {"3,3,3,3,3", "3,3,3,3,3", "ct13,ct23,3,3,3", "ct03,ct33,3,3,3"};
    const std::string none = "00,00,00,00,00";
    for (const double seconds : {0.05, 1.0}) {
        beginWithCodes(makeCodes({"12345", "13562", "61354", "54236"}), false,
                       R"("8": {"a": 8, "b": )" + toJson({none, none, "c132,00,00,00,00", none}) + "}");
        getBoard()->didTouchInWithItem(getPlace({3, 0}), kBoostGlove);
        game->setWillConvey(true);
        wait(seconds);
        EXPECT_EQ(getBoard()->isConveying(), seconds < 1);
        EXPECT_EQ(getBoard()->didTouchInWithItem(getPlace({0, 4}), kBoostGlove), kItemWaits) << "after " << seconds;
        EXPECT_EQ(settle(), "");
    }
}

// The dialog came up before the first move had arrived.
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

// It would break the ice, and then wait for ever for a piece that it can't clear.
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

// A doll comes back into the way of the car that has set off meanwhile, when its swap was none.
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

// The match that opens half the lock also frees the stripe, so the lock takes no hit from it.
TEST_F(TurnTest, CarsClearWhatHasRefusedAHit) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|b0e010,l2101,101,301,w1e102,201,", "401,501,601,201,301,501,"});
    swap({0, 3}, {1, 3});
    EXPECT_EQ(settle(), "");
    tap({1, 4});
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(game->getMoves(), 18);
}

// The candy falls on below the next cloud, where the car can't reach it. No doll may follow it into the car's cell.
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

// The doll is on its way back past the first car when the second one meets it.
TEST_F(TurnTest, CarsPassADollOneAfterTheOther) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|0103|b0e010,0101|0102|0103|b0e010,07,301,501,201,"});
    for (const int col : {0, 1}) getBoard()->doItemHammer(1, col);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 0)->getElementData()->getElementType(), kElementDoll);
}

// The tyre goes in the very frame in which the car gets there, which had no cell to give to the doll then.
TEST_F(TurnTest, CarsPassADollBehindATyre) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|0103|0104|b0e010,109,07,301,501,201,", "401,501,601,201,301,501,"});
    for (int i = 0; i < 3; ++i) getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 3)->getElementData()->getElementType(), kElementCar);
}

// The frozen doll falls out of its way.
TEST_F(TurnTest, CarsGoOnWhenTheWayIsFree) {
    beginWithCodes({"301,201,501,101,401,601,", "0100|0101|0102|b0e010,07|10108,101,301,501,201,", "401,501,601,201,301,501,"});
    getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    getBoard()->doItemHammer(2, 1);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 1)->getElementData()->getElementType(), kElementCar);
}

// It would drive into the other car's garage, and never come out.
TEST_F(TurnTest, CarsWaitUntilAnothersGarageHasGone) {
    beginWithCodes({"301,201,0002|0102|b0e010,101,401,601,", "0100|0101|0102|0103|b0e010,201,b0e110,301,501,201,", "401,501,601,201,301,501,"});
    for (int i = 0; i < 2; ++i) getBoard()->doItemHammer(1, 0);
    EXPECT_EQ(settle(), "");
    getBoard()->doItemHammer(0, 2);
    EXPECT_EQ(settle(), "");
    EXPECT_EQ(getBoard()->getElementSprite(1, 2)->getElementData()->getElementType(), kElementCar);
}

// Paint takes a match of its own colour beside it; without one it takes any.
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

// The last hit may come while the box still shows the one before.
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

// Clears carry water along, but not to what still holds out against them.
TEST_F(TurnTest, StripesSpreadWater) {
    Rows codes = makeCodes({"13524613", "24613524", "R3524613", "24613524"});
    codes[2] = "e102,301,l1501,201,l1526,601,109,301";
    const std::string none = "00,00,00,00,00,00,00,00";
    beginWithCodes(codes, false, R"("1": {"a": 1, "b": )" + toJson({none, none, "14,00,00,00,00,00,00,00", none}) + "}");
    tap({2, 0});
    EXPECT_EQ(settle(), "");
    std::string watered;
    for (int col = 0; col < 8; ++col) watered += rules->isWatered(2, col) ? '~' : '.';
    EXPECT_EQ(watered, "~~.~.~..");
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

TEST_F(TurnTest, ABoardWithoutAMoveIsShuffled) {
    const Rows stuck = {"135246", "246135", "135246", "246135", "135246", "246135"};
    begin(stuck);
    const auto eachPiece = [this, &stuck](const auto& function) {
        for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) {
            function(sprite, stuck[static_cast<size_t>(sprite->getRow())][static_cast<size_t>(sprite->getCol())] - '0');
        }
    };
    eachPiece([](ElementSprite* sprite, int color) {        // and once more, in the middle of the play
        sprite->getElementData()->setElementColor(ElementColor(color));
        sprite->refreshSprite();
    });
    getBoard()->setIsNeedCheck();
    wait(0.5f);
    EXPECT_EQ(game->getGameStatus(), kGameReshuffling);
    swap({2, 2}, {2, 3});                                   // nobody may touch it now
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

    begin({"12", "34"});                                    // too small for one
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// Crystals may change colours while the board is being shuffled.
TEST_F(TurnTest, AShuffledBoardIsLookedAtOnceMore) {
    begin(kStuck);
    for (int i = 0; i < 2; ++i) {
        takeAllMoves();
        getBoard()->setIsNeedCheck();
        wait(0.5f);
        EXPECT_EQ(game->getGameStatus(), kGameReshuffling);
    }
    EXPECT_EQ(settle(), "");
    EXPECT_TRUE(hasMove());
}

// The last move left none on the board, and the dialog was paid for at once.
TEST_F(TurnTest, APlayOnWaitsForTheShuffle) {
    begin(kStuck);
    takeAllMoves();
    game->setWillFail(true);
    wait(0.5);
    auto* offer = find<OutOfMovesAlert>();
    ASSERT_TRUE(offer);
    offer->setIsPlayOn(true);
    offer->dismiss();
    EXPECT_EQ(settle(), "");
    for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) EXPECT_TRUE(sprite->isVisible());
}

// The goal and the end of the moves come in one turn.
TEST_F(TurnTest, TheLastMoveCanWin) {
    Rows codes = makeCodes({"226135", "132541", "246115"});
    codes.push_back("101,301,501,201,401,103,");
    beginWithCodes(codes, false, "", 1);
    game->getCurrentTargetItem(kTargetLuggage)->setTargetCollectedNum(1);
    swap({1, 5}, {2, 5});                           // beside the luggage
    wait(30);
    EXPECT_EQ(game->getGameStatus(), kGameWon);
}

// A doll waits at the edge, as it does before an area is left.
TEST_F(TurnTest, TheLastBonusLeavesNoArea) {
    Rows codes = makeCodes({"246135", "135246", "246135"});
    codes.push_back("101,301,07,201,401,601");
    beginWithCodes(codes);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    game->setWillWin(true);
    wait(30);
    EXPECT_EQ(game->getGameStatus(), kGameWon);
}

// A doll waits at the edge here, too, but nothing comes after the area.
TEST_F(TurnTest, TheLastAreaEndsWithItsMoves) {
    Rows codes = makeCodes({"226135", "132541", "246115"});
    codes.push_back("101,301,07,201,401,601,");
    beginWithCodes(codes, false, "", 1);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    swap({1, 5}, {2, 5});
    wait(10);
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// Nor does the doll at the edge keep the board from being shuffled.
TEST_F(TurnTest, TheLastAreaIsShuffled) {
    Rows codes = makeCodes(kStuck);
    codes.push_back("101,301,07,201,401,601,");
    beginWithCodes(codes);
    game->getCurrentGamePageData()->getCurCheckpointData()->getLeaveConditionCfg()->addTargetItemCfg(kTargetDoll);
    takeAllMoves();
    getBoard()->setIsNeedCheck();
    EXPECT_EQ(settle(), "");
    EXPECT_TRUE(hasMove());
}

// The other end of the chain takes a bow from under the blind. What came in its place could be swapped unseen.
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

// A hit would go on while the crystal gives its candies, and never end.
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

// A candy that was chosen before goes below the blind, and gives way to the next one that is touched.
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

// They don't combine, so none waits for the other in its cell.
TEST_F(TurnTest, WrappedSpecialPiecesEndInTheirCells) {
    beginWithCodes({"201,301,401,101,101,501,", "e202,w2e302,501,201,601,101,", "601,201,301,401,501,301,"});
    swap({1, 0}, {1, 1});
    EXPECT_EQ(settle(), "");
    const ElementSprite* piece = getBoard()->getElementSprite(1, 0);
    ASSERT_TRUE(piece);
    EXPECT_EQ(piece->getPosition(), getBoard()->getTilePos(1, 0));
}

// No finger gets there, so the level is over.
TEST_F(TurnTest, NoMoveLeadsUnderACloud) {
    beginWithCodes({"101,00,101,101,"}, false, R"("8": {"a": 8, "b": ["00,c132,00,00"]})");
    EXPECT_EQ(game->getGameStatus(), kGameFailed);
}

// Special pieces may take the place of what the last hint was about.
TEST_F(TurnTest, HintsKnowWhatAPlayOnHasBrought) {
    begin({"1121", "3456"});
    getBoard()->placePlayOnItem(kItemBomb, 8);
    wait(7);
    int shown = 0;
    for (const auto& [key, sprite] : getBoard()->getAllElementSprite()) shown += sprite->findAction(1) != nullptr;
    EXPECT_EQ(shown, 1);                                    // on its way to the other bomb, no match of three
}
