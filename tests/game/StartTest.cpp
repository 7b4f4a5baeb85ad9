#include <algorithm>
#include <filesystem>

#include "engine/platform/Files.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "events/treasure/TreasureChallenge.h"
#include "level/model/data/GameData.h"
#include "race/RaceChallenge.h"
#include "screw/CatClimberBoxCfg.h"
#include "screw/ScrewGameData.h"
#include "services/ads/AdManager.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/AppSettings.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "store/iap/IAPProductCfg.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"
#include "ui/labels/AutoLocalizeLabel.h"

using namespace engine;
using namespace lumaro2d;
namespace fs = std::filesystem;

namespace {
class StartTest : public GameTest {
protected:
    // Changes most of the player's records.
    static void playALittle() {
        UserData* user = Player::data();
        user->setUnlockLevel(80);
        user->getCoinData()->reward(5000, true);
        user->getProfileData()->setHeadType(5);
        Player::runMainScreenStartup();
        AdManager::prepareAdVideo();
        wait(1.2);
        Player::race();
        for (int level : {80, 81}) {
            GameData* play = Player::startLevel(level);
            Player::move(play);
            Player::win(play, 7);
        }
        while (Player::furnish() > 0) {}
        EXPECT_TRUE(Player::claimDailyBonus());
        EXPECT_TRUE(Player::spinWheel());
        Player::buy(kIAPProductFirstJewels);
        EXPECT_EQ(Player::runMainScreenStartup(), 1);
    }

    // Asks the configuration for what the screens of all modes and events need.
    static void lookAtEverything() {
        Player::data()->setUnlockLevel(kGameTotalLevelNum + 1);
        auto* treasure = Player::data()->getTreasureChallenge();
        treasure->checkOpen();
        treasure->rewardKey(100);
        while (treasure->isBoxFinished()) treasure->enterNextBox();
        treasure->rewardMedal(50);
        treasure->synCupLevel();
        if (treasure->getLevel()) Player::win(Player::startTreasureLevel());

        auto* config = DataConfig::shareInstance();
        config->getCatClimberBoxCfg();
        for (int level = 1; level <= kGameTotalScrewLevelNum; ++level) {
            if (auto* screws = config->getScrewLevelCfg(level)) ScrewGameData::create(screws);
        }
    }

    static std::string cutInHalf(const std::string& file) {
        const std::string whole = Files::readText(file);
        Files::writeText(file, whole.substr(0, whole.size() / 2));
        return whole;
    }
};
}  // namespace

TEST_F(StartTest, FindsPicturesForTheScreen) {
    const struct {
        Size screen, points;
        const char* folder;
    } kCases[] = {
        {{1280, 720}, {853.33f, 480}, "720P"},      {{800, 480}, {800, 480}, "720P"},
        {{1920, 1080}, {853.33f, 480}, "1080P"},    {{2048, 1536}, {640, 480}, "1080P"},
        {{3200, 1440}, {1066.67f, 480}, "1080P"},
    };
    for (const auto& each : kCases) {
        screen = each.screen;
        play([&] {
            launch();
            const Size window = Director::getWindowSize();
            EXPECT_NEAR(window.width, each.points.width, 0.01f) << screen.width;
            EXPECT_NEAR(window.height, each.points.height, 0.01f) << screen.width;

            // The picture has the same size on every screen, but for the rounding to whole pixels.
            const char* const picture = "GameLayer/reshuffle.webp";
            const Size size = Sprite::create(picture)->getContentSize();
            EXPECT_EQ(Files::fullPath(picture), assets + "/" + each.folder + "/" + picture);
            EXPECT_NEAR(size.width, 243, 0.7f) << each.folder;
            EXPECT_NEAR(size.height, 89, 0.7f) << each.folder;
        });
    }
}

TEST_F(StartTest, KnowsThePlayerAgain) {
    const auto expectLaunch = [&](const std::string& values, const char* text) {
        const auto calls = host->takeCalls();
        const std::string event = "Analysis/ThinkingAnalytics/TAManager.appLaunch " + values;
        EXPECT_EQ(std::count(calls.begin(), calls.end(), event), 1) << event;
        auto* label = AutoLocalizeLabel::createWithLocalizationTTF("Common.Full", LanguageFitNumber::createPx(50),
                                                                   TextEffect::Title);
        EXPECT_EQ(label->getString(), text);
    };
    play([&] {
        start();
        expectLaunch("true 1 1 0", "Full");
        waitForServices();
        Player::data()->setUnlockLevel(20);
        Player::data()->getJewelData()->reward(30, true);
        DataManager::sharedAppSettings()->setLanguageSetting(LMLanguageType::German);
        DataManager::saveDataManager();
    });
    play([&] {
        start();
        expectLaunch("false 6 20 30", "Voll");
    });
}

TEST_F(StartTest, BackupsStandInForDamagedSaves) {
    playUntilKilled([&] {
        start();
        waitForServices();
        playALittle();
        DataManager::saveDataManager();
        note(Player::describe());
    });
    std::vector<std::string> saves, backups;
    for (const auto& entry : fs::directory_iterator(files.getPath())) {
        const bool isBackup = entry.path().filename().string().find("bk") != std::string::npos;
        (isBackup ? backups : saves).push_back(entry.path());
    }
    EXPECT_GE(saves.size(), 8u);
    EXPECT_EQ(saves.size(), backups.size());

    for (const std::string& file : saves) cutInHalf(file);
    play([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
    });

    for (const std::string& file : backups) cutInHalf(file);
    play([&] {
        start();
        EXPECT_EQ(Player::data()->getUnlockLevel(), 1);
        waitForServices();
        playALittle();
        DataManager::saveDataManager();
        note(Player::describe());
    });
    play([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
    });
}

// Packs are the files of the game's configuration. A broken one costs the player nothing: with the next update, which
// repairs it, everything is there again.
TEST_F(StartTest, GoesOnWithABrokenPack) {
    TestFolder own;
    for (const auto& entry : fs::directory_iterator(assets)) {
        const std::string name = entry.path().filename();
        if (name == "Config") fs::copy(entry.path(), own.getPath() + name, fs::copy_options::recursive);
        else fs::create_directory_symlink(entry.path(), own.getPath() + name);
    }
    assets = own.getPath();
    playUntilKilled([&] {
        start();
        waitForServices();
        playALittle();
        DataManager::saveDataManager();
        note(Player::describe());
    });

    failsOnWarnings = false;
    for (const char* pack : {"Config.bin", "Guide.plist", "Scenario.plist", "RaceChallengeCfg.bin", "Levels/LevelPack2.bin",
                             "Rooms/RoomPack1.bin", "Buildings/BuildingPack1.bin", "ScrewLevels/ScrewLevelPack1.bin",
                             "CatClimberBoxCfg.bin"}) {
        const std::string file = own.getPath() + "Config/" + pack;
        const std::string whole = cutInHalf(file);
        ASSERT_FALSE(whole.empty()) << pack;
        playUntilKilled([&] {
            start();
            Player::runMainScreenStartup();
            Player::data()->getStoryData();
            Player::data()->getRaceChallenge();
            DataManager::saveDataManager();

            Files::setWritableFolder(notes.getPath());      // what follows must not change the player's files
            lookAtEverything();
        });
        Files::writeText(file, whole);
    }
    failsOnWarnings = true;
    play([&] {
        start();
        EXPECT_EQ(Player::describe(), readNote());
    });
}
