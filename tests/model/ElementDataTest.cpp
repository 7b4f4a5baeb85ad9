#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "framework/values/LMVec2.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/BowLineData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/ElementCfgCreator.h"
#include "level/model/elements/ElementDataCreator.h"
#include "level/model/elements/Fridge.h"
#include "level/model/elements/GasCan.h"
#include "level/model/elements/Louvers.h"
#include "level/model/elements/Paint.h"
#include "level/model/elements/Perfume.h"
#include "level/model/elements/Picnic.h"
#include "level/model/elements/RingBox.h"

using namespace engine;

namespace {

// A letter for each thing that a piece allows now, "-" for each that it doesn't: M to move it, X to exchange it, C to
// clear it, B to match it, N to hit it when a neighbour is cleared, n to hit it by a match beside it.
std::string abilities(const ElementData* piece) {
    std::string text = "MXCBNn";
    const bool has[] = {piece->getCanMove(), piece->getCanExchange(), piece->getCanClear(), piece->getCanBeMatched(),
                        piece->getCanClearByNear(), piece->getCanClearByNearMatch()};
    for (size_t i = 0; i < text.size(); ++i) if (!has[i]) text[i] = '-';
    return text;
}

std::string listCells(const CellPoints& cells) {
    std::string text;
    for (auto* cell : cells) {
        const Vec2 point = cell->getVec2();
        text += std::to_string(int(point.x)) + "," + std::to_string(int(point.y)) + " ";
    }
    return text;
}

class ElementTest : public testing::Test {
protected:
    template <class Data = ElementData>
    Data* place(const std::string& code, int row = 0, int col = 0) {
        ElementCfg* cfg = ElementCfgCreator::createElementCfg(code);
        cfg->setRow(row);
        cfg->setCol(col);
        auto* piece = dynamic_cast<Data*>(ElementDataCreator::sharedInstance()->createElementData(cfg));
        EXPECT_TRUE(piece) << code;
        return piece;
    }

    AutoreleasePool pool;
};

}  // namespace

TEST_F(ElementTest, EveryKindAllowsShowsAndCountsForWhatItShould) {
    struct Case {
        const char* code;
        const char* abilities;
        const char* frame;
        int goal;
        int missiles;
    };
    const Case cases[] = {
        {"301", "MXCB--", "GameElement/Basic/element_3.png", 3, 1},
        {"e302", "MXC---", "GameElement/Effect/bomb.png", 0, 1},
        {"e402", "MXC---", "GameElement/Effect/missile.png", 0, 1},
        {"e502", "MX----", "GameElement/Effect/samecolor.png", 0, 1},
        {"303", "--C--n", "GameElement/Luggage/luggage_3.png", 0, 3},
        {"103", "--C--n", "GameElement/Luggage/luggage_1.png", 7, 1},
        {"011304", "------", "Perfume/perfume_3.png", 9, 0},
        {"205", "--C---", "Perfume/flower_2_5.png", 0, 2},
        {"06", "--C--n", "GameElement/Phonograph/phonograph.png", 10, 9999},
        {"07", "MX----", "GameElement/Doll/doll.png", 11, 0},
        {"l207", "--C---", "GameElement/Doll/doll.png", 11, 2},
        {"01108", "MXC-Nn", "", 12, 1},
        {"301|10108", "M-CB--", "GameElement/Barrier/barrier_1.png", 18, 1},
        {"109|10208", "M-C--n", "GameElement/Barrier/barrier_2.png", 0, 2},
        {"303|10108", "M-C---", "GameElement/Barrier/barrier_1.png", 18, 1},
        {"109", "MXC--n", "GameElement/Tyre/tyre_1.png", 13, 1},
        {"0000|0001|0002|b0e010", "--C--n", "GameElement/Car/car_left.png", 14, 2},
        {"b1e110", "------", "GameElement/Car/terminal_big.png", 0, 0},
        {"11", "MXC--n", "GameElement/Champagne/champagne.png", 0, 1},
        {"c0212", "------", "GameElement/Champagne/box_closed.png", 15, 0},
        {"l113", "--C--n", "GameElement/Light/light_1.png", 0, 2},
        {"l313", "-----n", "GameElement/Light/light_3.png", 16, 0},
        {"14", "------", "GameElement/Water/wave.png", 0, 0},
        {"15", "------", "GameElement/Duck/duck.png", 17, 0},
        {"16", "--C--n", "GameElement/LipstickBox/lipstickbox_closed.png", 0, 1},
        {"0102|0103|17", "--C--n", "", 0, 1},
        {"18", "--C---", "GameElement/butter.png", 0, 1},
        {"c01n05w03h02t0219", "--C---", "GameElement/picnic.png", 0, 1},
        {"r1b920", "------", "GameElement/Board/board.png", 0, 0},
        {"r0b120", "--C--n", "GameElement/Board/clearableboard_1.png", 23, 1},
        {"r1b320", "--C--n", "GameElement/Board/clearableboard2_3.png", 0, 1},
        {"321", "--C--n", "GameElement/Washer/washer_3_1.png", 0, 3},
        {"322", "--C---", "GameElement/Statue/statue_3.png", 0, 3},
        {"c45623", "--C--n", "GameElement/Fridge/fridge.png", 22, 3},
        {"224", "MXC--n", "GameElement/Pinata/pinata_2.png", 0, 2},
        {"326", "MXCB--", "GameElement/Firework/firework.png", 26, 1},
        {"f2l1326", "--CB--", "GameElement/Firework/firework.png", 0, 3},
        {"l127", "--C--n", "GameElement/Bow/bow_1.png", 27, 1},
        {"d128", "--C--n", "GameElement/JackBox/jackbox3.png", 0, 3},
        {"l2429", "MXC--n", "GameElement/Paint/paint_4_2.png", 0, 2},
        {"l1029", "MXC--n", "GameElement/Paint/paint_0_1.png", 0, 4},
        {"1130", "--C--n", "GameElement/Nestle/nestle_1.png", 0, 1},
        {"c1230g131", "--C--n", "GameElement/GasCan/gascan.png", 0, 3},
        {"c132", "--C---", "GameElement/Cloud/cloud_1.png", 31, 1},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.code);
        auto* piece = place(expected.code);
        EXPECT_EQ(abilities(piece), expected.abilities);
        EXPECT_EQ(piece->getFrameName(), expected.frame);
        EXPECT_EQ(piece->getCollectType(), expected.goal);
        EXPECT_EQ(piece->getMaxedTargeted(), expected.missiles);
    }
}

TEST_F(ElementTest, NewPiecesOfEveryKindCanBeMadeDuringPlay) {
    auto* creator = ElementDataCreator::sharedInstance();
    for (int type = 1; type <= 32; ++type) {
        ElementData* piece = creator->createElementData(ElementType(type));
        ASSERT_TRUE(piece) << type;
        EXPECT_EQ(piece->getElementType(), type);
    }
    for (int type : {-1, 0, 33}) EXPECT_FALSE(creator->createElementData(ElementType(type))) << type;
}

TEST_F(ElementTest, TheCandyRecycledLastIsUsedFirst) {
    auto* creator = ElementDataCreator::sharedInstance();
    RefPtr<CandyData> first = place<CandyData>("101"), second = place<CandyData>("201");
    creator->recycleCandy(first);
    creator->recycleCandy(second);
    creator->recycleCandy(nullptr);

    EXPECT_EQ(place("301"), static_cast<ElementData*>(second));
    EXPECT_EQ(second->getElementColor(), kElementColorBlue);
    EXPECT_EQ(creator->createElementData(kElementCandy), static_cast<ElementData*>(first));
    EXPECT_EQ(first->getElementColor(), kElementColorRed);
    EXPECT_NE(creator->createElementData(kElementCandy), static_cast<ElementData*>(first));
}

TEST_F(ElementTest, LocksWrappersAndCoversChangeWhatACandyAllows) {
    auto* candy = place<CandyData>("301");
    const struct {
        int lock, wrapper;
        bool covered, clouded;
        int missiles;
        const char* abilities;
        int missilesLeft;
    } cases[] = {
        {0, 0, false, false, 0, "MXCB--", 1},
        {2, 0, false, false, 0, "--CB--", 3},
        {0, 1, false, false, 0, "MXC--n", 1},
        {0, 0, true, false, 0, "------", 0},
        {0, 0, false, true, 0, "M-----", 1},
        {1, 1, true, false, 0, "-----n", 0},
        {0, 0, false, false, 1, "--CB--", 0},
    };
    for (const auto& state : cases) {
        candy->setLockLevel(state.lock);
        candy->setWrapperLevel(state.wrapper);
        candy->setIsCovered(state.covered);
        candy->setIsClouded(state.clouded);
        candy->setTargetedMissile(state.missiles);
        EXPECT_EQ(abilities(candy), state.abilities);
        EXPECT_EQ(candy->getCanTargetMissile(), state.missilesLeft);
        const bool isFree = !state.lock && !state.wrapper && !state.covered && !state.clouded;
        EXPECT_EQ(candy->canPlacedEffect(), isFree);
    }
}

TEST_F(ElementTest, PiecesMatchByColourAlsoThroughABarrier) {
    const struct { const char* code; bool matches; } cases[] = {
        {"301", true}, {"326", true}, {"301|10208", true}, {"326|10208", true},
        {"101", false}, {"e302", false}, {"w1301", false}, {"01208", false}, {"l1329", false}, {"109|10208", false},
    };
    auto* candy = place("301");
    for (const auto& [code, matches] : cases) EXPECT_EQ(candy->elementMatched(place(code)), matches) << code;

    auto* uncoloured = CandyData::create(nullptr);
    EXPECT_FALSE(uncoloured->elementMatched(uncoloured));
}

TEST_F(ElementTest, ACandyLooksLikeTheSpecialPieceThatItBecomes) {
    auto* candy = place<CandyData>("301");
    candy->setChangingEffect(kEffectCol);
    EXPECT_EQ(candy->getFrameName(), "GameElement/Effect/col.png");
    EXPECT_EQ(candy->getCollectFrameName(), "GameElement/Basic/element_3.png");
    candy->setChangingEffect(kEffectNone);
    EXPECT_EQ(candy->getFrameName(), "GameElement/Basic/element_3.png");
}

TEST_F(ElementTest, AFullScreenClearHitsAPieceOnceAndALargeOneInEachCell) {
    auto* source = place<ClearableElementData>("c1111g131");
    for (const auto& [code, isLarge] : {std::pair("301", false), std::pair("c123g131", true), std::pair("16", true)}) {
        auto* piece = place<ClearableElementData>(code);
        EXPECT_FALSE(piece->containLastClearByFullScreen(source, 70));
        piece->addLastClearByFullScreen(source, 70);
        piece->addLastClearByFullScreen(source, 70);
        EXPECT_TRUE(piece->containLastClearByFullScreen(source, 70));
        EXPECT_EQ(piece->containLastClearByFullScreen(source, 71), !isLarge) << code;

        auto* successor = place<ClearableElementData>("c123g131");
        successor->addLastClearByFullScreen(piece->getLastClearByFullScreen(), piece->getLastClearByFullScreenPos());
        EXPECT_TRUE(successor->containLastClearByFullScreen(source, 70));
        EXPECT_FALSE(successor->containLastClearByFullScreen(source, 71));
    }
}

TEST_F(ElementTest, PiecesThatClearThemselvesOrEachOtherAreFreed) {
    auto* bomb = place<ClearableElementData>("e302");
    auto* other = place<ClearableElementData>("e302");
    const int count = bomb->getUseCount();
    bomb->setClearByElementData(bomb);
    bomb->addLastClearByFullScreen(bomb, 1);
    EXPECT_EQ(bomb->getClearByElementData(), bomb);
    EXPECT_EQ(bomb->getUseCount(), count);

    bomb->setClearByElementData(other);
    other->setClearByElementData(bomb);
    other->addLastClearByFullScreen(bomb, 1);
    bomb->forgetClears();
    other->forgetClears();
    EXPECT_EQ(bomb->getUseCount(), count);
    EXPECT_FALSE(other->containLastClearByFullScreen(bomb, 1));
}

TEST_F(ElementTest, ACarFollowsItsRoad) {
    auto* car = place<CarData>("0201|0202|0302|0303|0304|b0e010", 2, 1);
    const Direction directions[] = {kDirectionRight, kDirectionDown, kDirectionRight, kDirectionRight, kDirectionRight};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(car->getIndexDirection(i), directions[i]) << i;

    car->setCol(2);
    EXPECT_EQ(car->getFrameName(), "GameElement/Car/car_down.png");
    car->setClearCount(2);
    EXPECT_EQ(car->getMaxedTargeted(), 1);
    EXPECT_EQ(place<CarData>("0201|b0e010")->getIndexDirection(0), kDirectionUp);
    EXPECT_EQ(place<CarData>("0201|0505|b0e010")->getIndexDirection(0), kDirectionUp);
}

TEST_F(ElementTest, LargePiecesCoverTheirCells) {
    EXPECT_EQ(listCells(place<CarData>("b1e110", 4, 2)->getOccupiedTiles()), "4,2 5,2 4,3 5,3 ");
    EXPECT_EQ(listCells(place<GasCanData>("c11g131", 4, 2)->getOccupiedTiles()), "5,2 4,3 4,2 5,3 ");
    EXPECT_EQ(listCells(place<PicnicData>("c01n05w03h02t0219", 4, 2)->getCoverdTiles()), "4,2 4,3 4,4 5,2 5,3 5,4 ");
    EXPECT_EQ(listCells(place<PerfumeData>("020204", 2, 3)->getOccupiedTiles()), "2,3 2,4 3,3 3,4 4,3 4,4 5,3 5,4 ");
    EXPECT_EQ(listCells(place<PerfumeData>("011204", 2, 3)->getOccupiedTiles()), "2,3 2,4 ");
    EXPECT_EQ(listCells(place<PerfumeData>("014204", 2, 3)->getOccupiedTiles()), "");

    auto* can = place<GasCanData>("c11g131", 4, 2);
    EXPECT_TRUE(can->isOccupyTile(5, 3));
    EXPECT_FALSE(can->isOccupyTile(3, 2));
    EXPECT_FALSE(can->isOccupyTile(4, 4));
}

TEST_F(ElementTest, AGasCanLosesItsFirstPieceOfAColourAndAFridgeItsLast) {
    auto* can = place<GasCanData>("c0302g131");
    can->initRandomColorPiece([] { return kElementColorBlue; });
    EXPECT_EQ(can->getColorSeq(), "3332");
    EXPECT_EQ(can->clearByColor(kElementColorBlue), 0);
    EXPECT_EQ(can->clearByColor(kElementColorNone), 1);
    EXPECT_EQ(can->clearByColor(kElementColorYellow), 3);
    EXPECT_EQ(can->getJustClearColor(), kElementColorYellow);
    EXPECT_EQ(can->clearByColor(kElementColorYellow), -1);
    EXPECT_FALSE(can->canClearByColor(kElementColorNone));
    EXPECT_EQ(can->getColorSeq(), "0030");
    can->setElementStatus(kElementStatusClearing);
    EXPECT_EQ(can->getMaxedTargeted(), 0);
    EXPECT_EQ(can->getCollectType(), kTargetGasCan);

    auto* fridge = place<FridgeData>("c12123");
    EXPECT_EQ(fridge->clearWithColor(kElementColorRed), 2);
    EXPECT_EQ(fridge->clearWithColor(kElementColorUnset), 1);
    EXPECT_EQ(fridge->getCollectFrameName(), "GameElement/Fridge/coke_2.png");
    EXPECT_EQ(fridge->clearWithColor(kElementColorYellow), 0);
    EXPECT_EQ(fridge->getCokesColor(), "100");
    EXPECT_FALSE(fridge->canMatchColor(kElementColorNone));
}

TEST_F(ElementTest, LouversRollBackOneCellAHit) {
    auto* louvers = place<LouversData>("0102|0103|0203|17");
    auto* hit = louvers->clear();
    EXPECT_TRUE(hit->getIsClear());
    EXPECT_EQ(hit->getClearRow(), 2);
    EXPECT_EQ(hit->getClearCol(), 3);
    EXPECT_FALSE(louvers->clear()->getIsClear());               // the louvers are still rolling back
    EXPECT_EQ(louvers->getElementStatus(), kElementStatusHit);

    EXPECT_EQ(louvers->clearCompletely().size(), 2);
    louvers->setElementStatus(kElementStatusIdle);
    louvers->clear();
    EXPECT_EQ(louvers->getCollectType(), kTargetLouvers);
    louvers->setElementStatus(kElementStatusIdle);
    EXPECT_TRUE(louvers->clear()->getIsClear());
    EXPECT_EQ(louvers->getElementStatus(), kElementStatusClearing);
    EXPECT_FALSE(louvers->clear()->getIsClear());
}

TEST_F(ElementTest, APicnicCollectsWhatItsGoalCounts) {
    const struct { const char* target; const char* code; bool collects, aims; } cases[] = {
        {"01", "101", true, true},      {"01", "201", false, false},    {"01", "l1101", false, false},
        {"01", "w1101", false, false},  {"08", "l1101", true, true},    {"31", "c332", false, true},
        {"31", "c132", true, true},     {"20", "322", false, true},     {"00", "14", false, false},
        {"29", "0130", false, true},
    };
    for (const auto& expected : cases) {
        auto* picnic = place<PicnicData>(std::string("c00n01w01h01t") + expected.target + "19");
        auto* piece = place(expected.code);
        EXPECT_EQ(picnic->canAimed(piece), expected.aims) << expected.code;
        picnic->collect(piece);
        EXPECT_EQ(picnic->isFinished(), expected.collects) << expected.target << " " << expected.code;
    }
}

TEST_F(ElementTest, APaintBucketTakesAHitForItsColourAndOneALevel) {
    auto* paint = place<PaintData>("l3429");
    EXPECT_EQ(paint->getMaxedTargeted(), 1);
    EXPECT_EQ(paint->getCollectType(), kTargetPaint);
    paint->setElementStatus(kElementStatusClearing);
    EXPECT_EQ(paint->getMaxedTargeted(), 0);
    EXPECT_EQ(PaintCfg::getAniSkinName(4), "Orange");
    EXPECT_EQ(PaintCfg::getAniSkinName(7), "White");
}

TEST_F(ElementTest, ALineHoldsAllBowsThatHangTogether) {
    auto* layer = ElementsLayerData::create(nullptr);
    auto put = [&](const std::string& code, int row, int col) {
        auto* piece = place(code, row, col);
        layer->setElementData(row, col, piece);
        return dynamic_cast<BowData*>(piece);
    };
    // The links are 0,0 -> 0,1 -> 0,2 and 1,1. From 1,1 they lead to a candy and to a cell without a piece.
    auto* first = put("0001|l327", 0, 0);
    auto* second = put("0000|0002|0101|l427", 0, 1);
    auto* third = put("l227", 0, 2);
    auto* fourth = put("0201|0808|l227", 1, 1);
    put("301", 2, 1);

    auto* line = BowLineData::create(first, layer);
    EXPECT_EQ(std::vector<BowData*>(line->getPieces().begin(), line->getPieces().end()),
              (std::vector<BowData*>{first, second, third, fourth}));
    EXPECT_EQ(line->getTargetForMissile(), third);
    EXPECT_TRUE(line->isBelongThisLine(1, 1));
    EXPECT_FALSE(line->isBelongThisLine(2, 1));

    EXPECT_EQ(BowLineData::create(third, layer)->getPieces().size(), 1);
    EXPECT_FALSE(BowLineData::create(third, nullptr)->getTargetForMissile());
}
