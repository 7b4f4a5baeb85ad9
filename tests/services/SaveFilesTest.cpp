#include <csignal>
#include <functional>
#include <random>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/scene/Director.h"
#include "events/dailybonus/DailyBonusData.h"
#include "events/treasure/TreasureChallenge.h"
#include "race/RaceChallenge.h"
#include "rooms/progress/StoryData.h"
#include "services/save/AppData.h"
#include "services/save/AppSettings.h"
#include "services/save/CoinData.h"
#include "services/save/ProfileData.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "store/piggybank/PiggyBankData.h"
#include "tests/services/SaveTest.h"
#include "tests/support/Disk.h"

using namespace engine;

class SaveFilesTest : public SaveTest {
protected:
    static int coins() { return DataManager::currentUser()->getCoinData()->getCoinsReal(); }

    static void earnAndSave(int n) {
        DataManager::currentUser()->getCoinData()->reward(n, false);
        EXPECT_TRUE(DataManager::saveUserData());
    }

    const std::string file = folder.getPath() + "userdata.bin";
    const std::string backup = folder.getPath() + "userdatabk.bin";
};

TEST_F(SaveFilesTest, ANewPlayerIsWrittenAtTheFirstSave) {
    EXPECT_FALSE(DataManager::saveUserData());              // the player isn't loaded yet
    EXPECT_EQ(DataManager::currentUser()->getUnlockLevel(), 1);
    EXPECT_FALSE(Files::exists(file));
    EXPECT_TRUE(DataManager::saveUserData());
    EXPECT_TRUE(Files::exists(file));
    EXPECT_EQ(Files::readText(file), Files::readText(backup));
}

TEST_F(SaveFilesTest, TheBackupServesForAMissingEmptyOrDamagedFile) {
    earnAndSave(70);
    const std::string good = Files::readText(file);
    const std::string damaged[] = {"", "no archive", good.substr(0, good.size() / 2), good + good};
    for (const std::string& bytes : damaged) {
        ASSERT_TRUE(Files::writeText(file, bytes));
        restart();
        EXPECT_EQ(coins(), 70);
    }
    unlink(file.c_str());
    restart();
    EXPECT_EQ(coins(), 70);
    EXPECT_TRUE(DataManager::saveUserData());
    EXPECT_TRUE(Files::exists(file));
}

TEST_F(SaveFilesTest, WithoutBothTheGameStartsAnew) {
    earnAndSave(70);
    Files::writeText(file, "x");
    Files::writeText(backup, "y");
    restart();
    EXPECT_EQ(coins(), 0);
}

TEST_F(SaveFilesTest, FilesThatCantBeOpenedForAMomentAreNotLost) {
    earnAndSave(70);
    restart();
    Disk::hasTooManyOpenFiles = true;
    EXPECT_EQ(coins(), 0);
    DataManager::currentUser()->getCoinData()->reward(5, false);
    EXPECT_FALSE(DataManager::saveUserData());
    Disk::hasTooManyOpenFiles = false;
    EXPECT_FALSE(DataManager::saveUserData());
    Director::step(0);
    EXPECT_EQ(coins(), 70);
    earnAndSave(1);
    restart();
    EXPECT_EQ(coins(), 71);
}

TEST_F(SaveFilesTest, NothingIsWrittenWithoutAChange) {
    earnAndSave(70);
    Files::writeText(file, "marked");
    EXPECT_TRUE(DataManager::saveUserData());
    EXPECT_EQ(Files::readText(file), "marked");
    DataManager::currentUser()->setUnlockLevel(1);
    DataManager::saveUserData();
    EXPECT_EQ(Files::readText(file), "marked");
}

TEST_F(SaveFilesTest, AFailedWriteIsTriedAgainAndKeepsTheBackup) {
    earnAndSave(70);
    const std::string good = Files::readText(backup);
    const std::string away = folder.getPath() + "away";
    rename(file.c_str(), away.c_str());
    ASSERT_TRUE(Files::createFolder(file));                 // a folder can't be written over
    DataManager::currentUser()->getCoinData()->reward(5, false);
    EXPECT_FALSE(DataManager::saveUserData());
    EXPECT_EQ(Files::readText(backup), good);

    rmdir(file.c_str());
    EXPECT_TRUE(DataManager::saveUserData());
    restart();
    EXPECT_EQ(coins(), 75);
}

TEST_F(SaveFilesTest, AnEventWithinAnotherIsSavedWithIt) {
    DataManager::saveTogether([this] {
        DataManager::saveTogether([] { DataManager::currentUser()->getCoinData()->reward(5, false); });
        EXPECT_FALSE(Files::exists(file));
        DataManager::currentUser()->getProfileData()->setHeadType(3);
    });
    restart();
    EXPECT_EQ(coins(), 5);
    EXPECT_EQ(DataManager::currentUser()->getProfileData()->getHeadType(), 3);
}

TEST_F(SaveFilesTest, ARecordIsWrittenOnceItWasAskedFor) {
    auto* user = DataManager::currentUser();
    const struct {
        std::function<lumaro2d::LMCoding*()> get;
        const char *file, *backup;                          // existing installations have these names
    } cases[] = {
        {[&] { return user->getStoryData(); }, "storydata.bin", "storysdatabk.bin"},
        {[&] { return user->getProfileData(); }, "profiledata.bin", "profiledatabk.bin"},
        {[&] { return user->getVideoData(); }, "videodata.bin", "videodatabk.bin"},
        {[&] { return user->getDailyBonusData(); }, "dailybonusdata.bin", "dailybonusdatabk.bin"},
        {[&] { return user->getUpdateData(); }, "updatedata.bin", "updatedatabk.bin"},
        {[&] { return user->getTreasureChallenge(); }, "treasurechallenge.bin", "treasurechallengebk.bin"},
        {[&] { return user->getPiggyBankData(); }, "piggybank.bin", "piggybankbk.bin"},
        {[&] { return user->getRaceChallenge(); }, "racechallenge.bin", "racechallengebk.bin"},
    };
    for (const auto& c : cases) {
        DataManager::saveDataManager();
        EXPECT_FALSE(Files::exists(folder.getPath() + c.file)) << c.file;
        c.get()->dataChanged();
        DataManager::saveDataManager();
        EXPECT_TRUE(Files::exists(folder.getPath() + c.file)) << c.file;
        EXPECT_TRUE(Files::exists(folder.getPath() + c.backup)) << c.backup;
    }
}

TEST_F(SaveFilesTest, APackOfPlayerDataOnlyHoldsWhatDiffersFromANewOne) {
    auto* user = DataManager::currentUser();
    DataManager::saveUserData();
    EXPECT_EQ(Files::readText(file).size(), std::string(R"({"LMCK":"LMC","LMVK":{}})").size());
    user->getPropData(kBoostHammer);                        // makes the record, but no booster is owned
    DataManager::saveUserData();
    EXPECT_EQ(Files::readText(file).size(), std::string(R"({"LMCK":"LMC","LMVK":{}})").size());
}

// Shared memory in which a playing process reports its progress to the test, which kills it.
struct Progress {
    volatile int started;
    volatile int saved;
};

// Every round changes records in four files, then saves everything.
[[noreturn]] static void playForEver(Progress* progress) {
    auto* user = DataManager::currentUser();
    for (int round = user->getCoinData()->getCoinsReal() + 1;; ++round) {
        progress->started = round;
        user->getCoinData()->reward(1, false);
        user->getVideoData()->setTodayWatchVideoForLivesTimes(round);
        user->getProfileData()->setHeadType(round);
        DataManager::sharedAppData()->getAppSettings()->setIsEffectSoundOn(round % 2 == 0);
        DataManager::saveDataManager();
        progress->saved = round;
        AutoreleasePool::drain();
    }
}

TEST_F(SaveFilesTest, ProgressIsNeverOlderThanTheLastSaveWheneverTheProcessEnds) {
    auto* progress = static_cast<Progress*>(
        mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
    std::mt19937 random(7);
    for (int kills = 0; kills < 300 && !HasFailure(); ++kills) {
        const int before = progress->saved;
        restart();
        const pid_t game = fork();
        if (game == 0) playForEver(progress);
        bool plays = true;
        while (plays && progress->saved == before) {
            usleep(100);
            plays = waitpid(game, nullptr, WNOHANG) == 0;
        }
        ASSERT_TRUE(plays);                                 // it never ends by itself
        usleep(std::uniform_int_distribution<>(0, 3000)(random));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);

        auto* user = DataManager::currentUser();
        for (int round : {coins(), user->getVideoData()->getTodayWatchVideoForLivesTimes(),
                          int(user->getProfileData()->getHeadType())}) {
            EXPECT_GE(round, progress->saved);
            EXPECT_LE(round, progress->started);
        }
    }
    munmap(progress, sizeof(Progress));
}
