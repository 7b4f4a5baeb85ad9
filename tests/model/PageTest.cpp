#include <map>

#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ElementData.h"
#include "level/model/elements/GasCan.h"
#include "level/model/elements/RingBox.h"
#include "tests/model/LevelCheck.h"
#include "tests/model/PlayTest.h"
#include "tests/model/SampleLevel.h"
#include "tests/support/LogLines.h"

using namespace engine;

class PageTest : public PlayTest {
protected:
    ElementData* getCandy(int row, int col) { return rules->getElementData(row, col, kElementsLayerCandy); }
};

TEST_F(PageTest, EveryBoardStartsWithAMoveAndWithoutAMatch) {
    const Rows random(9, "001,001,001,001,001,001,001,001,001,001,001");
    const Rows tiles(9, "3,3,3,3,3,3,3,3,3,3,3");
    const std::pair<const char*, const char*> boards[] = {
        {R"("f": 6)", ""},
        {R"("f": 3, "o": {"1": 1, "2": 1, "3": 98})", ""},
        {R"("f": 4)", R"("8": {"a": 8, "b": ["c132,c132,c132,c132,c132,c132,c132,c132"]})"},
        {R"("f": 4)", R"("5": {"a": 5, "b": ["c01n05w11h08t0319"]})"},
    };
    for (const auto& [page, layers] : boards) {
        for (int seed = 1; seed <= 20; ++seed) {
            Random::seed(seed);
            play(tiles, random, page, layers);
            EXPECT_EQ(findBoardFault(getPage(), 0), "") << page << " " << layers << " with seed " << seed;
        }
    }
}

TEST_F(PageTest, TheSampleLevelCanBePlayedToItsEnd) {
    for (int seed = 1; seed <= 20; ++seed) {
        EXPECT_EQ(findLevelFault(LevelCfg::create(1, parse(kSampleLevel)), seed), "") << "seed " << seed;
    }
}

TEST_F(PageTest, ConfiguredColoursStayAndRandomOnesGiveWay) {
    play({"3,3,3"}, {"201,201,001"}, R"("f": 2, "o": {"2": 1, "4": 0})");
    getPage()->setToCheckpoint(0);
    EXPECT_EQ(getCandy(0, 0)->getElementColor(), 2);
    EXPECT_EQ(getCandy(0, 1)->getElementColor(), 2);
    EXPECT_EQ(getCandy(0, 2)->getElementColor(), 2) << "the last colour left is never tried";

    play({"3,3,3"}, {"201,201,001"}, R"("f": 3, "o": {"2": 1, "4": 0, "5": 0})");
    getPage()->setToCheckpoint(0);
    EXPECT_NE(getCandy(0, 2)->getElementColor(), 2);
}

TEST_F(PageTest, APageChoosesItsColours) {
    const LogLines log;
    struct Case {
        const char* page;
        size_t count;
        std::map<int, int> with;        // some of the colours, with their weights
    };
    const Case cases[] = {
        {R"("f": 4, "o": {"1": 10, "3": 30})", 4, {{1, 10}, {3, 30}}}, {R"("f": 5)", 5, {}}, {R"("f": 0)", 2, {}},
        {R"("f": 99)", 6, {{1, 20}, {6, 20}}},                         {R"("f": 2, "o": {"9": 5, "2": 7})", 2, {{2, 7}}},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.page);
        play({"3"}, {}, each.page);
        const auto& colors = getPage()->getAllCandyColors();
        EXPECT_EQ(colors.size(), each.count);
        for (const auto& [color, weight] : each.with) EXPECT_EQ(colors.at(ElementColor(color)), weight);
    }
}

TEST_F(PageTest, RandomPiecesGetAColourOfThePage) {
    play({"3,3,3,3,3,3", "3,3,3,3,3,3"}, {"001,026,021,001|10108,c1020g131"}, R"("f": 2, "o": {"4": 1, "5": 0})");
    for (int col = 0; col < 3; ++col) EXPECT_EQ(getCandy(0, col)->getElementColor(), 4) << col;
    EXPECT_EQ(dynamic_cast<RingBoxData*>(getCandy(0, 3))->getElementInside()->getElementColor(), 4);
    EXPECT_EQ(dynamic_cast<GasCanData*>(getCandy(0, 4))->getColorSeq(), "1424");
    EXPECT_EQ(getCandy(1, 5), getCandy(0, 4));
}

TEST_F(PageTest, BlanketsAndCloudsCoverWhatLiesUnderThem) {
    play({"3,3,3", "3,3,3"}, {"101,201,301", "101,201,301"}, "",
         R"("5": {"a": 5, "b": ["c01n05w02h02t0319"]}, "4": {"a": 4, "b": ["00,00,0002|17"]},
            "8": {"a": 8, "b": ["00,00,00", "c132,00,c132"]})");
    std::string covers;
    for (int row : {0, 1}) {
        for (int col : {0, 1, 2}) {
            covers += getTile(row, col)->getIsCovered() ? "t" : "-";
            covers += getCandy(row, col)->getIsCovered() ? "c" : "-";
            covers += getCandy(row, col)->getIsClouded() ? "o " : "- ";
        }
    }
    EXPECT_EQ(covers, "tc- tc- tc- tco tc- --o ");
    EXPECT_TRUE(rules->getElementData(1, 0, kElementsLayerCloud)->getIsCovered());
    getPage()->setToCheckpoint(0);
    EXPECT_TRUE(getCandy(0, 0)->getIsCovered());
    EXPECT_TRUE(getCandy(1, 2)->getIsClouded());
}

TEST_F(PageTest, ACheckpointShowsItsPartOfThePage) {
    play(Rows(18, "3,3,3,3,3,3,3,3,3,3,3"), {},
         R"("n": {"0": {}, "1": {"a": 1, "b": 9}, "2": {"a": 2, "b": 12, "c": 5}})");
    const auto getArea = [&](int index) {
        const auto* checkpoint = getPage()->getCheckpointData(index);
        return std::to_string(checkpoint->getStartRow()) + "-" + std::to_string(checkpoint->getEndRow()) + ", "
             + std::to_string(checkpoint->getStartCol()) + "-" + std::to_string(checkpoint->getEndCol());
    };
    EXPECT_EQ(getArea(0), "0-9, 0-11");
    EXPECT_EQ(getArea(1), "9-18, 0-11");
    EXPECT_EQ(getArea(2), "12-18, 5-11");

    getPage()->setToCheckpoint(1);
    EXPECT_FALSE(getPage()->getTilesLayerData()->InCurArea(8, 0));
    EXPECT_TRUE(getPage()->getElementsLayerData(kElementsLayerCandy)->InCurArea(17, 10));
    getPage()->setToCheckpoint(5);
    EXPECT_EQ(getPage()->getCurCheckpointIndex(), 1);

    // Water that comes during play has the whole page to spread on.
    auto* water = getPage()->addElementsLayerData(kElementsLayerWater);
    EXPECT_EQ(water, getPage()->getElementsLayerData(kElementsLayerWater));
    EXPECT_TRUE(water->InMaxArea(17, 10) && water->InCurArea(17, 10) && !water->InCurArea(8, 0));
}

TEST_F(PageTest, PositionsAreMadeRelativeToTheInitialOne) {
    play({"3"}, {});
    const int cases[][3] = {{0, 4, 1}, {3, 6, 0}, {7, 4, 6}, {4, 7, 7}, {0, 7, 4}, {2, 2, 4}, {9, 1, 4}, {1, 9, 4}};
    for (const auto& [start, pos, expected] : cases) {
        getPage()->setInitPos(GamePagePos(start));
        EXPECT_EQ(getPage()->getReleativeInitPos(GamePagePos(pos)), expected) << start << " " << pos;
    }
}
