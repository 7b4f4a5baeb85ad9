#include "screw/ScrewLevelCfg.h"

#include <iterator>

#include "screw/CatClimberBoxCfg.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewBoardData.h"
#include "screw/ScrewGameData.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewPropCfg.h"
#include "screw/ScrewTilePos.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"

using namespace engine;
using namespace lumaro2d;

class ScrewLevelTest : public RecordsTest {
protected:
    static ScrewLevelCfg* read(const std::string& json) { return ScrewLevelCfg::create(7, parse(json)); }
    static std::string write(const ScrewLevelCfg* level) { return describe(level->createCfgDic()); }

    static std::vector<int> getBoards(const ScrewLevelCfg* level) {
        std::vector<int> indexes;
        for (const auto& entry : level->getAllBoardCfgs()) indexes.push_back(entry.first);
        return indexes;
    }
};

TEST_F(ScrewLevelTest, ALevelIsWrittenAsItWasRead) {
    const std::string json = R"({"a": "1", "b": "3", "2": 90, "1": {
        "1": {"1": {"1810": {"1": "10", "2": "10"}, "1815": {"1": "10", "2": "15", "3": "2"}},
              "2": {"1810": {"1": "10", "2": "10"}},
              "3": {"1": {"1": "10", "2": "10", "3": "1", "4": "5", "5": "2", "6": ["1810", "1815"],
                          "s1": "1", "s2": "2", "s3": "10", "s4": "15", "s5": "3", "s6": "4"},
                    "2": {"1": "20", "2": "21", "3": "2", "4": "6", "5": "1", "s1": "17", "s2": "45"},
                    "3": {"1": "22", "2": "23", "3": "3", "4": "7", "5": "1", "c1": "14"},
                    "4": {"1": "24", "2": "25", "3": "4", "4": "8", "5": "1", "c1": "30"},
                    "5": {"1": "26", "2": "27", "3": "5", "4": "9", "5": "1", "l1": "60"}}},
        "2": {}}})";
    ScrewLevelCfg* level = read(json);
    EXPECT_EQ(write(level), describe(parse(json)));

    const auto& patterns = level->getAllBoardCfgs().at(1)->getAllScrewPatternCfgs();
    const auto* stick = dynamic_cast<ScrewStickCfg*>(patterns.at(1));
    ASSERT_TRUE(stick);
    EXPECT_EQ(stick->getRightLength(), 1);
    EXPECT_EQ(stick->getLeftLength(), 2);
    EXPECT_EQ(stick->getDownHeight(), 4);
    EXPECT_EQ(patterns.at(1)->getAllScrewHoles().at(1)->getCol(), 15);
    EXPECT_EQ(patterns.at(5)->getScrewPatternColor(), 9);
}

TEST_F(ScrewLevelTest, WhatIsMissingHasItsDefault) {
    ScrewLevelCfg* level = read(R"({"2": "75", "1": {"3": 5, "2": {"3": {
        "1": {"3": 6}, "2": {"3": "2", "6": ["361", 722, "x"]}, "3": {}, "4": 4}}}})");
    EXPECT_EQ(level->getlimitTime(), 75);
    EXPECT_EQ(level->getGameType(), 0);
    EXPECT_EQ(level->getLevelDifficulty(), 1);
    EXPECT_EQ(getBoards(level), (std::vector{2, 3}));
    const auto& patterns = level->getAllBoardCfgs().at(2)->getAllScrewPatternCfgs();
    ASSERT_EQ(patterns.size(), 1);
    const auto* square = dynamic_cast<ScrewSquareCfg*>(patterns.at(2));
    EXPECT_EQ(square->getEdgeLength(), 0);
    EXPECT_EQ(square->getFloor(), 0);
    const auto& holes = patterns.at(2)->getAllScrewHoles();
    ASSERT_EQ(holes.size(), 2);
    EXPECT_EQ(holes.at(0)->getRow() * 1000 + holes.at(0)->getCol(), 2001);
    EXPECT_EQ(holes.at(1)->getRow() + holes.at(1)->getCol(), 0);

    ScrewLevelCfg* empty = read("{}");
    EXPECT_EQ(empty->getlimitTime(), 300);
    EXPECT_EQ(getBoards(empty), std::vector{1});
    EXPECT_EQ(ScrewLevelCfg::create(7, nullptr)->getGameType(), 1);
    EXPECT_EQ(ScrewSquareCfg::create(nullptr)->getEdgeLength(), 18);
}

TEST_F(ScrewLevelTest, BoardsStayNumberedWithoutGaps) {
    ScrewLevelCfg* level = read("{}");
    level->delBoardCfg(1);
    for (int i = 0; i < 3; ++i) level->addBoardCfg();
    EXPECT_EQ(getBoards(level), (std::vector{1, 2, 3, 4}));
    const ScrewBoardCfg* third = level->getAllBoardCfgs().at(3);
    const ScrewBoardCfg* fourth = level->getAllBoardCfgs().at(4);
    level->delBoardCfg(2);
    level->delBoardCfg(9);
    EXPECT_EQ(getBoards(level), (std::vector{1, 2, 3}));
    EXPECT_EQ(level->getAllBoardCfgs().at(2), third);
    EXPECT_EQ(level->getAllBoardCfgs().at(3), fourth);
}

TEST_F(ScrewLevelTest, KeysLeadBackToTheirCell) {
    EXPECT_EQ(ScrewGameKey::getKey(67, 89), 12149);
    EXPECT_EQ(ScrewGameKey::getRowCol(12149), Vec2(67, 89));
    EXPECT_EQ(ScrewGameKey::getPatternKey(2, 1, 5), 8669);
    EXPECT_EQ(ScrewGameKey::getPatternRowColColor(8669), Vec3(2, 1, 5));
}

// Reads a level in which each "@" is replaced by a valid number or by something else.
TEST_F(ScrewLevelTest, DamagedLevelsNeverEndTheGame) {
    const std::string sample = R"({"a": @, "b": @, "2": @, "1": {"1": {
        "1": {"1810": {"1": @, "2": @, "3": @}, "9": @}, "2": {"1810": {"1": @, "2": @}, "x": @}, "3": {
            "1": {"1": @, "2": @, "3": 1, "4": @, "6": ["1810", @, @], "s1": @, "s2": @, "s3": @, "s4": @, "s5": @},
            "2": {"1": @, "2": @, "3": 2, "6": @, "s1": @, "s2": @}, "3": {"1": @, "2": @, "3": 3, "c1": @},
            "4": {"1": @, "2": @, "3": 4, "c1": @}, "5": {"1": @, "2": @, "3": 5, "l1": @}, "6": {"3": @}}}, "7": @}})";
    const char* anything[] = {R"("-2147483648")", "2147483647", R"("99999999999999")", "-1e300", R"("x")", "[]",
                              R"({"1": {"1": [3]}})", "{}", "null", "true"};
    for (int round = 0; round < 150; ++round) {
        const AutoreleasePool perLevel;
        std::string json = sample;
        for (size_t at; (at = json.find('@')) != std::string::npos;) {
            const bool isSound = Random::between(0, 3) > 0;
            json.replace(at, 1, isSound ? std::to_string(Random::between(0, 40))
                                        : anything[Random::between(0, std::size(anything) - 1)]);
        }
        SCOPED_TRACE(json);
        ScrewLevelCfg* level = read(json);
        EXPECT_EQ(write(ScrewLevelCfg::create(7, level->createCfgDic())), write(level));

        for (const auto& entry : ScrewGameData::create(level)->getAllScrewBoardDatas()) {
            entry.second->save();
            EXPECT_TRUE(entry.second->undo());
        }
        for (const auto& entry : level->getAllBoardCfgs().at(1)->getAllScrewPatternCfgs()) {
            auto* cell = ScrewTilePos::create(entry.second->getRow(), entry.second->getCol());
            if (const auto* stick = dynamic_cast<ScrewStickCfg*>(entry.second)) {
                ScrewStickCfg::getAvailableHoles(cell, ScrewTilePos::create(stick->getEndRow(), stick->getEndCol()),
                                                 stick->getLeftLength(), stick->getRightLength(), stick->getUpHeight(),
                                                 stick->getDownHeight());
            } else if (const auto* square = dynamic_cast<ScrewSquareCfg*>(entry.second)) {
                ScrewSquareCfg::getAvailableHoles(cell, square->getEdgeLength(), square->getSquareRotation());
            } else if (const auto* cross = dynamic_cast<ScrewCrossCfg*>(entry.second)) {
                ScrewCrossCfg::getAvailableHoles(cell, cross->getCrossRotation());
            }
        }
    }
}

TEST_F(ScrewLevelTest, BoostersAndBoxesComeFromTheirPacks) {
    writePack("Config.bin", R"({"screwprops": {"x": {"id": 2, "price": "300", "unlock": 5}, "y": {"price": 9}}})");
    DataConfig::shareInstance()->decrypt();
    EXPECT_EQ(DataConfig::shareInstance()->getScrewPropCfg(kScrewBoost2)->getPrice(), 300);
    EXPECT_EQ(DataConfig::shareInstance()->getScrewPropCfg(kScrewBoost2)->getUnlockLevel(), 5);
    EXPECT_EQ(DataConfig::shareInstance()->getScrewPropCfg(kScrewBoostNone)->getPrice(), 9);

    auto* pack = parse(R"({"list": [3, {"Level": 5, "RewardID2": 2, "RewardNum2": "50"},
        {"Level": 5, "RewardID1": 3, "RewardNum1": 1}, {"Level": 6},
        {"Level": 7, "RewardID3": 23, "RewardID1": 21, "RewardID2": 22, "RewardID4": 3}]})");
    const auto cfg = RefPtr<CatClimberBoxCfg>::adopt(new CatClimberBoxCfg(pack->tryToGetArrayValue("list")));
    ASSERT_EQ(cfg->getRewards(5).size(), 1);
    EXPECT_EQ(cfg->getRewards(5).at(0)->getID(), kRewardJewels);
    EXPECT_EQ(cfg->getRewards(5).at(0)->getNum(), 50);
    EXPECT_TRUE(cfg->getRewards(6).empty());
    ASSERT_EQ(cfg->getRewards(7).size(), 3);
    EXPECT_EQ(cfg->getRewards(7).at(2)->getID(), kRewardPreBooster3);
}
