#include "services/config/DataConfig.h"

#include <algorithm>

#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "level/model/config/LevelCfg.h"
#include "services/config/GuideCfg.h"
#include "services/config/GuideStepCfg.h"
#include "services/config/PropCfg.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

// The player's folder is also the folder of the assets, so that a test can write them.
class DataConfigTest : public SaveTest {
protected:
    DataConfigTest() { Files::setAssetRoot(folder.getPath()); }
    ~DataConfigTest() override { Files::setAssetRoot(ASSETS_FOLDER); }

    static LMDictionary* parse(const std::string& json) { return LMJson::parseJson(json, false)->dictionaryValue(); }

    void writePack(const std::string& name, const std::string& json) {
        const std::string path = folder.write(name, "");
        ASSERT_TRUE(LMKeyedArchiver::archiveDictionaryToFile(parse(json), path, kGameEncryptKey));
    }

    DataConfig* config = DataConfig::shareInstance();
};

TEST_F(DataConfigTest, ReadsTheSectionsOfTheMainPack) {
    config->decrypt();
    EXPECT_EQ(config->getPropCfg(kBoostHammer), nullptr);
    EXPECT_EQ(config->getDailyBonusCfg(), nullptr);
    EXPECT_TRUE(config->getAllIAPProductCfgArray().empty());

    writePack("Config/Config.bin", R"({
        "iap": {"Android": [{"a": 1}, 5, {"a": 2}], "iOS": [{}]},
        "props": {"x": {"id": 4, "price": 900, "unlock": 9}, "y": {"id": 5}, "z": 3},
        "screwprops": {"x": {"id": 2, "price": 50}},
        "DailyBonus": 7,
        "story": {"StoryBuilding": [{"Type": 1, "BuildingIDs": [1, 2, 3]}, {"Type": 2, "BuildingIDs": [4]}]}})");
    config->decrypt();
    EXPECT_EQ(config->getAllIAPProductCfgArray().size(), 2);
    EXPECT_EQ(config->getPropCfg(kBoostHammer)->getPrice(), 900);
    EXPECT_EQ(config->getAllPropCfgs().size(), 2);
    EXPECT_EQ(config->getDailyBonusCfg(), nullptr);
    EXPECT_NE(config->getPiggyBankConfig(), nullptr);
    EXPECT_EQ(config->getTotalBuildingCount(), 4);

    EXPECT_EQ(DataManager::currentUser()->getPropData(kBoostHammer)->getPrice(), 900);
    EXPECT_TRUE(DataManager::currentUser()->shouldGuideBoost(9, kBoostHammer));
    EXPECT_FALSE(DataManager::currentUser()->shouldGuideBoost(0, kBoostGlove));
}

TEST_F(DataConfigTest, ReadsScenesAndTutorialsFromTheirLists) {
    const std::string list = R"(<plist version="1.0"><dict><key>x</key><dict><key>ID</key><integer>7</integer></dict>
        </dict></plist>)";
    folder.write("Config/Scenario.plist", list);
    folder.write("Config/Guide.plist", list);
    config->decrypt();
    EXPECT_NE(config->getScenarioCfg(ScenarioID(7)), nullptr);
    EXPECT_NE(config->getGuideCfg(GuideID(7)), nullptr);
}

TEST_F(DataConfigTest, WhatASecondReadReplacesStaysForThisFrame) {
    writePack("Config/Config.bin", R"({"props": {"x": {"id": 4, "price": 900}}})");
    config->decrypt();
    PropCfg* borrowed = config->getPropCfg(kBoostHammer);
    config->getStoryBuildingConfigMap();                // there is no story, so everything is read again
    EXPECT_NE(config->getPropCfg(kBoostHammer), borrowed);
    EXPECT_EQ(borrowed->getPrice(), 900);
}

TEST_F(DataConfigTest, ThePackOfAnEntryServesItsNeighbours) {
    writePack("Config/Levels/LevelPack1.bin", R"({"1": {}, "50": {}, "7": 3})");
    writePack("Config/Levels/LevelPack2.bin", R"({"51": {}, "100": {}})");
    writePack("Config/Levels/LevelPack15.bin", R"({"740": {}})");
    writePack("Config/Rooms/RoomPack1.bin", R"({"12": {}, "13": {}})");
    for (int level : {50, 51, 740}) EXPECT_NE(config->getLevelCfg(level), nullptr) << level;
    for (int level : {0, 7, 49, 741, -3}) EXPECT_EQ(config->getLevelCfg(level), nullptr) << level;
    EXPECT_NE(config->getRoomCfg(12), nullptr);
    EXPECT_EQ(config->getRoomCfg(13), nullptr);

    folder.write("Config/Levels/LevelPack2.bin", "gone");
    EXPECT_NE(config->getLevelCfg(100), nullptr);
    EXPECT_EQ(config->getLevelCfg(52), nullptr);
}

TEST_F(DataConfigTest, LevelsOfTwoPacksStayInMemory) {
    for (int pack = 1; pack <= 3; ++pack) {
        std::string entries;
        for (int level = pack * 50 - 49; level <= pack * 50; ++level) {
            entries += (entries.empty() ? "\"" : ", \"") + std::to_string(level) + "\": {}";
        }
        writePack("Config/Levels/LevelPack" + std::to_string(pack) + ".bin", "{" + entries + "}");
    }
    LevelCfg* borrowed = config->getLevelCfg(1);
    EXPECT_NE(config->getLevelCfg(51), nullptr);
    EXPECT_EQ(config->getLevelCfg(1), borrowed);
    EXPECT_NE(config->getLevelCfg(101), nullptr);
    EXPECT_EQ(borrowed->getLevelID(), 1);                   // a borrowed level lives until the frame ends
    EXPECT_NE(config->getLevelCfg(1), borrowed);
}

TEST_F(DataConfigTest, AMissingRacePackGivesOneEmptyConfiguration) {
    auto* race = config->getRaceChallngeCfg();
    EXPECT_NE(race, nullptr);
    EXPECT_EQ(config->getRaceChallngeCfg(), race);
    EXPECT_NE(config->getCatClimberBoxCfg(), nullptr);
}

TEST_F(DataConfigTest, NamesEachPackThatItCantReadOnce) {
    std::vector<std::string> lines;
    for (const char* pack : {"Config.bin", "Levels/LevelPack1.bin", "ScrewLevels/ScrewLevelPack1.bin", "Rooms/RoomPack1.bin",
                             "Buildings/BuildingPack1.bin", "RaceChallengeCfg.bin", "CatClimberBoxCfg.bin"}) {
        lines.push_back(std::string("Warning: can't read Config/") + pack);
    }
    const auto readAll = [&] {
        config->decrypt();
        for (int id : {1, 2}) {
            config->getLevelCfg(id);
            config->getScrewLevelCfg(id);
            config->getRoomCfg(id);
            config->getBuildingCfg(id);
        }
        config->getRaceChallngeCfg();
        config->getCatClimberBoxCfg();
    };
    readAll();
    EXPECT_EQ(log, lines);

    for (const std::string& line : lines) {
        const std::string path = folder.write(line.substr(line.find("Config/")), "");
        LMKeyedArchiver::archiveStringToFile(line.find("CatClimber") != std::string::npos ? "[]" : "{}", path, "another key");
    }
    DataConfig::reset();
    config = DataConfig::shareInstance();
    engine::Log::setSink([this](const std::string& text) { log.push_back(text); });         // a new sink gets old warnings again
    log.clear();
    readAll();
    EXPECT_EQ(log, lines);
}

TEST_F(DataConfigTest, PacksAreWrittenFromTheirSources) {
    for (int level : {1, 2, 4, 51}) {
        folder.write("ConfigDev/Levels/Level_" + std::to_string(level) + ".json", R"({"ID": 5, "a": 1})");
    }
    folder.write("ConfigDev/PiggyBank/PiggyBank.json", "[]");
    auto* main = config->encrypt();
    EXPECT_TRUE(config->isDevelopMode());
    EXPECT_TRUE(main->contains("PiggyBank"));
    EXPECT_EQ(main->count(), 1);
    EXPECT_NE(config->getLevelCfg(4), nullptr);
    config->packageConfig(main);
    config->packageLevelConfig();
    EXPECT_EQ(std::count(log.begin(), log.end(), "Warning: Level 3 cfg is empty, package failed!"), 1);
    EXPECT_EQ(std::count(log.begin(), log.end(), "Warning: Level 4 cfg is empty, package failed!"), 0);

    const std::string packs = folder.getPath() + "LevelPackgae/";
    auto* first = LMKeyedArchiver::unarchiveDictionaryWithFile(packs + "LevelPack1.bin", kGameEncryptKey);
    ASSERT_NE(first, nullptr);
    EXPECT_EQ(first->count(), 3);
    EXPECT_EQ(first->tryToGetDictionaryValue("4")->count(), 1);
    EXPECT_TRUE(Files::exists(packs + "LevelPack2.bin"));
    EXPECT_FALSE(Files::exists(packs + "LevelPack3.bin"));
    EXPECT_TRUE(Files::exists(folder.getPath() + "Config.bin"));
}

TEST_F(DataConfigTest, ATutorialKnowsItsLitCells) {
    auto* guide = GuideCfg::create(parse(R"({"ID": 3, "LevelID": 8, "Avoid": ["7", "2.9,1"], "Steps": [
        {"t": 1, "tk": "Swap", "lps": [["3,4", "3,5"], ["6,1"]], "sc": ["3,4", "3,5"]}, 4, {"bid": 6}]})"));
    ASSERT_EQ(guide->getAllSteps().size(), 2);
    auto* step = guide->getAllSteps().at(0);
    EXPECT_TRUE(step->isLightPos(3, 5));
    EXPECT_TRUE(step->isLightPos(6, 1));
    EXPECT_FALSE(step->isLightPos(5, 3));
    EXPECT_EQ(step->getTextKey(), "Swap");
    EXPECT_EQ(step->getSwapCandyPos().size(), 2);
    EXPECT_EQ(guide->getAllSteps().at(1)->getGuideBoostID(), kBoostGlove);
    EXPECT_EQ(guide->getAvoidBoostPos().size(), 2);
}
