#include "screw/ScrewGameData.h"

#include "screw/ScrewBoardData.h"
#include "screw/ScrewLevelCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewPatternData.h"
#include "screw/ScrewTilePos.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "tests/records/RecordsTest.h"

using namespace engine;

// Level 3 has a stick and a circle, two screws, and three holes of which one is locked.
class ScrewGameTest : public RecordsTest {
protected:
    ScrewGameTest() {
        writePack("ScrewLevels/ScrewLevelPack1.bin", R"({"1": {"2": 60}, "3": {"2": 120, "1": {"2": {}, "1": {
            "1": {"1810": {"1": 10, "2": 10}, "1815": {"1": 10, "2": 15}, "1820": {"1": 10, "2": 20, "3": 2}},
            "2": {"1810": {"1": 10, "2": 10}, "3620": {"1": 20, "2": 20}},
            "3": {"1": {"1": 10, "2": 10, "3": 1, "4": 12, "5": 2, "6": ["1810", "1815"], "s3": 10, "s4": 15, "s5": 1},
                  "2": {"1": 20, "2": 20, "3": 3, "4": 3, "c1": 14}}}}}})");
        game = ScrewGameData::create(DataConfig::shareInstance()->getScrewLevelCfg(3));
        board = game->getAllScrewBoardDatas().at(1);
    }

    ScrewGameData* game;
    ScrewBoardData* board;
};

TEST_F(ScrewGameTest, APlayBeginsAsTheLevelSays) {
    EXPECT_EQ(game->getLevelID(), 3);
    EXPECT_EQ(game->getTimeLeft(), 120);
    EXPECT_EQ(game->getTimeTotal(), 120);
    EXPECT_EQ(game->getAllScrewBoardDatas().size(), 2);
    EXPECT_EQ(board->getAllScrewPatterns().at(1)->getFrameName(), "ScrewPattern12/stick.png");
    EXPECT_EQ(dynamic_cast<ScrewStickData*>(board->getAllScrewPatterns().at(1))->getUpHeight(), 1);
    EXPECT_TRUE(board->getAllScrewHoles().at(1820)->getHoleLocked());
    EXPECT_FALSE(board->getAllScrewHoles().at(1815)->getHoleLocked());
    EXPECT_TRUE(board->isHoleScrewed(10, 10));
    EXPECT_FALSE(board->isHoleScrewed(10, 15));                         // no screw
    EXPECT_FALSE(board->isHoleScrewed(20, 20));                         // no hole

    auto* withoutLevel = ScrewGameData::create(nullptr);
    EXPECT_EQ(withoutLevel->getTimeLeft(), 300);
    EXPECT_EQ(withoutLevel->getScrewLevelCfg()->getlimitTime(), 60);
}

TEST_F(ScrewGameTest, UndoBringsBackScrewsAndThePlanksThatTheyHeld) {
    EXPECT_FALSE(board->undo());
    auto* stick = board->getAllScrewPatterns().at(1);
    stick->getAllScrewHolesPinned().add(stick->getAllScrewHoles().at(0));
    board->save();
    board->getAllScrews().remove(1810);
    board->save();
    board->getAllScrews().clear();
    board->getAllScrewPatterns().clear();

    EXPECT_TRUE(board->undo());
    EXPECT_EQ(board->getAllScrews().size(), 1);
    EXPECT_TRUE(board->undo());
    EXPECT_EQ(board->getAllScrews().at(1810)->getCol(), 10);
    ASSERT_EQ(board->getAllScrewPatterns().size(), 1);                  // no screw held the circle when it was saved
    stick = board->getAllScrewPatterns().at(1);
    EXPECT_EQ(dynamic_cast<ScrewStickData*>(stick)->getEndCol(), 15);
    EXPECT_EQ(stick->getAllScrewHoles().size(), 2);
    EXPECT_TRUE(stick->getAllScrewHolesPinned().empty());
    EXPECT_FALSE(board->undo());
}

TEST_F(ScrewGameTest, APlankOfAnotherShapeThanItsTypeIsLeftOut) {
    auto* square = ScrewSquareCfg::create(nullptr);
    EXPECT_TRUE(dynamic_cast<ScrewSquareData*>(ScrewPatternDataCreator::createScrewPatternData(square)));
    square->setPatternType(kScrewPatternCross);
    EXPECT_EQ(ScrewPatternDataCreator::createScrewPatternData(square), nullptr);
}

TEST_F(ScrewGameTest, AWinGivesAPointBackAndOpensTheNextLevel) {
    auto* battery = DataManager::currentUser()->getScrewBatteryData();
    game->screwLevelFail();
    EXPECT_EQ(game->getScrewGameStatus(), kScrewGameFailed);
    game->screwLevelWin();
    EXPECT_EQ(game->getScrewGameStatus(), kScrewGameWon);
    EXPECT_EQ(battery->getBatteryReal(), 101);
    game->setIsUnlimitedBattery(true);
    game->screwLevelWin();
    restart();
    EXPECT_EQ(DataManager::currentUser()->getScrewBatteryData()->getBatteryReal(), 101);
    EXPECT_EQ(DataManager::currentUser()->getUnlockScrewLevel(), 4);
}
