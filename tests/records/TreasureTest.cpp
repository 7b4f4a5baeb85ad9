#include "events/treasure/TreasureChallenge.h"

#include <functional>
#include <set>

#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/archive/LMCoder.h"
#include "level/model/config/LevelData.h"
#include "services/config/GameConstants.h"
#include "services/save/FileConfig.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"

using namespace engine;

// Boxes 1 to 3 need 2, 3 and 4 keys. The cup levels need 10, 15 and 20 medals. The player has passed all levels, as
// the treasure challenge requires.
class TreasureTest : public RecordsTest {
protected:
    static constexpr double kEnd = 1733443200;          // 2024-12-06, the end that is built in

    TreasureTest() {
        writeChain(R"({"ID": 1, "Key": 2, "Medal": 3, "Rewards": [{"ID": 82, "Num": 1}, {"ID": 82, "Num": 1},
                       {"ID": 82, "Num": 1}, {"ID": 82, "Num": 1}, {"ID": 65, "Num": 30}, {"ID": 3, "Num": 50}]},
                      {"ID": 2, "Key": 3}, 7, {"ID": 3, "Key": 4})");
        enter();
        setDeviceClock(kEnd - 30 * kDay);
    }

    void writeChain(const std::string& boxes) {
        writePack("Config.bin", R"({"TreasureChallenge": [)" + boxes + R"(], "CupChallenge": [{"Level": 2, "Medal": 99},
            {"Level": 2, "Medal": 10}, {"Level": 3, "Medal": 15}, {"Level": 4, "Medal": 20, "Jewels": 500}]})");
    }

    static void enter() {
        DataConfig::shareInstance()->decrypt();
        DataManager::currentUser()->setUnlockLevel(kGameTotalLevelNum + 1);
    }

    static TreasureChallenge* challenge() { return DataManager::currentUser()->getTreasureChallenge(); }

    void saveAndRestart() {
        DataManager::sharedInstance()->saveDataManager();
        restartWithNewPacks();
        enter();
    }

    // Writes a pack whose levels have this many moves each.
    void writeLevels(int pack, int moves) {
        const std::string level = R"("#": {"a": )" + std::to_string(moves) + "}";
        writePack("Levels/LevelPack" + std::to_string(pack) + ".bin",
                  "{" + forEachID(range(pack * 50 - 49, pack * 50), level) + "}");
    }
};

TEST_F(TreasureTest, OpensForThoseWhoPassedEveryLevelUntilItsEnd) {
    DataManager::currentUser()->setUnlockLevel(kGameTotalLevelNum);
    challenge()->checkOpen();
    EXPECT_FALSE(challenge()->isOpen());
    DataManager::currentUser()->setUnlockLevel(kGameTotalLevelNum + 1);
    setDeviceClock(kEnd + 1);
    EXPECT_FALSE(challenge()->isChanceToJoin());
    challenge()->checkOpen();
    EXPECT_FALSE(challenge()->isOpen());
    setDeviceClock(kEnd);
    challenge()->checkOpen();
    EXPECT_TRUE(challenge()->isOpen());
    EXPECT_EQ(challenge()->getLeftTime(), 0);
    EXPECT_FALSE(challenge()->isExpired());
}

TEST_F(TreasureTest, OneChallengeForEachFeatureVersion) {
    setDeviceClock(kEnd - 200 * kDay);
    challenge()->checkOpen();
    EXPECT_EQ(challenge()->getLeftTime(), 99 * kDay);
    challenge()->rewardKey(1);
    challenge()->rewardMedal(12);
    challenge()->synCupLevel();
    pass(99 * kDay + 1);
    EXPECT_TRUE(challenge()->isOpenAndActive());                // the cup has not been paid
    challenge()->didClaimCup();
    EXPECT_FALSE(challenge()->isOpenAndActive());
    challenge()->checkClose();
    EXPECT_FALSE(challenge()->isOpen());

    version = "1.3.9";
    saveAndRestart();
    challenge()->checkOpen();
    EXPECT_FALSE(challenge()->isOpen());
    version = "1.4.0";
    saveAndRestart();
    EXPECT_TRUE(challenge()->isChanceToJoin());
    challenge()->checkOpen();
    EXPECT_TRUE(challenge()->isOpen());
    EXPECT_EQ(challenge()->getJoinNum(), 2);
    EXPECT_EQ(challenge()->getKeyNum() + challenge()->getMedalNum() + challenge()->getCupLevel(), 1);
    EXPECT_FALSE(challenge()->isClaimedCupReward());
}

TEST_F(TreasureTest, AFinishedBoxKeepsTheRoomOpenAfterTheEnd) {
    challenge()->checkOpen();
    challenge()->rewardKey(2);
    challenge()->didClaimCup();
    pass(31 * kDay);
    EXPECT_TRUE(challenge()->isOpenAndActive());
    challenge()->enterNextBox();
    EXPECT_FALSE(challenge()->isOpenAndActive());
}

TEST_F(TreasureTest, EveryLevelComesOnceBeforeAnyComesAgain) {
    for (int pack = 1; pack <= 15; ++pack) writeLevels(pack, 25);
    folder.write("Config/Guide.plist", R"(<plist version="1.0"><dict><key>x</key><dict><key>ID</key><integer>9</integer>
        <key>LevelID</key><integer>100</integer></dict></dict></plist>)");
    DataConfig::shareInstance()->parseGuideConfig();
    challenge()->checkOpen();
    std::set<int> played;
    for (int round = 1; round <= 609; ++round) {                // levels 81 to 690, but for the one with a tutorial
        auto* level = challenge()->getLevel();
        ASSERT_NE(level, nullptr);
        EXPECT_EQ(challenge()->getLevel(), level);
        EXPECT_EQ(level->getLevelScene(), kLevelSceneTreasure);
        EXPECT_EQ(level->getExtraMoves(), round <= 50 ? -2 : -3);
        const int number = level->getLevelID();
        played.insert(number);
        if (round % 100 == 0) {
            saveAndRestart();
            EXPECT_EQ(challenge()->getLevel()->getLevelID(), number);
        }
        challenge()->roundCompleted();
    }
    EXPECT_EQ(played.size(), 609u);
    EXPECT_EQ(*played.begin(), 81);
    EXPECT_EQ(*played.rbegin(), 690);
    EXPECT_EQ(played.count(100), 0u);
    EXPECT_EQ(played.count(challenge()->getLevel()->getLevelID()), 1u);
}

TEST_F(TreasureTest, LaterRoundsTakeMoreMoves) {
    const struct {
        int moves, round, cut;
    } cases[] = {{25, 1, 2}, {25, 51, 3}, {31, 200, 4}, {31, 201, 6}, {30, 201, 4}, {20, 51, 3}};
    for (const auto& c : cases) {
        restartWithNewPacks();
        enter();
        writeLevels(3, c.moves);
        challenge()->checkOpen();
        for (int round = 1; round < c.round; ++round) challenge()->roundCompleted();
        ASSERT_NE(challenge()->getLevel(), nullptr);
        EXPECT_EQ(challenge()->getLevel()->getExtraMoves(), -c.cut) << c.moves << " in round " << c.round;
    }
}

TEST_F(TreasureTest, PacksWithoutLevelsEndTheSearch) {
    challenge()->checkOpen();
    EXPECT_EQ(challenge()->getLevel(), nullptr);
    writeLevels(5, 25);
    EXPECT_NE(challenge()->getLevel(), nullptr);
}

TEST_F(TreasureTest, KeysThatAreLeftOverGoToTheNextBox) {
    challenge()->checkOpen();
    challenge()->rewardKey(1);
    EXPECT_EQ(challenge()->getBoxPercent(), 50);
    EXPECT_EQ(challenge()->getBoxDisplayPercent(), 0);
    EXPECT_FALSE(challenge()->isBoxFinished());
    challenge()->rewardKey(12);
    std::vector<int> boxes;
    while (challenge()->isBoxFinished()) {
        boxes.push_back(challenge()->getBoxData()->getBoxID());
        challenge()->enterNextBox();
        saveAndRestart();
    }
    EXPECT_EQ(boxes, (std::vector{1, 2, 3, 2}));                // after the last box, the last two repeat in turn
    EXPECT_EQ(challenge()->getKeyNum(), 13 - 2 - 3 - 4 - 3);
    EXPECT_EQ(challenge()->getBoxData()->getBoxID(), 3);
}

TEST_F(TreasureTest, TheChainHasNoEnd) {
    auto* saved = lumaro2d::LMCoder::decodeDictionaryToObject(parse(R"({"LMCK": "LMC", "LMVK": {"8": 2147483646}})"));
    challenge()->initWithCoder(saved);
    for (int box : {2, 3, 2, 3}) {
        EXPECT_EQ(challenge()->getBoxData()->getBoxID(), box);
        challenge()->enterNextBox();
    }
}

TEST_F(TreasureTest, ABoxKeepsTheRewardsThatWereDrawn) {
    challenge()->checkOpen();
    auto describeRewards = [] {
        std::vector<int> kinds;
        for (const Reward* reward : challenge()->getBoxData()->getRewards()) kinds.push_back(reward->getID());
        return kinds;
    };
    const auto drawn = describeRewards();
    ASSERT_EQ(drawn.size(), 6u);
    EXPECT_EQ(std::set<int>(drawn.begin(), drawn.begin() + 3), (std::set{21, 22, 23}));
    EXPECT_TRUE(drawn[4] >= 62 && drawn[4] <= 64);
    EXPECT_EQ(drawn[5], kRewardCoins);
    Random::seed(99);
    restart();
    EXPECT_EQ(describeRewards(), drawn);
    EXPECT_EQ(challenge()->getBoxData()->getRewards().at(4)->getNum(), 30);
}

TEST_F(TreasureTest, AChainThatLostItsBoxGoesOnWithTheOneInItsPlace) {
    challenge()->checkOpen();
    challenge()->rewardKey(4);
    challenge()->enterNextBox();
    EXPECT_EQ(challenge()->getBoxData()->getBoxID(), 2);
    DataManager::sharedInstance()->saveDataManager();

    writeChain(R"({"ID": 1, "Key": 2}, {"ID": 8, "Key": 5})");
    saveAndRestart();
    EXPECT_EQ(challenge()->getBoxData()->getBoxID(), 8);
    EXPECT_FALSE(challenge()->isBoxFinished());

    writeChain("");
    saveAndRestart();
    EXPECT_FALSE(challenge()->isBoxFinished());                 // otherwise boxes would open for ever
    EXPECT_EQ(challenge()->getKeyNum(), 2);
}

TEST_F(TreasureTest, MedalsBecomeCupLevels) {
    challenge()->checkOpen();
    challenge()->rewardMedal(5);
    EXPECT_EQ(challenge()->getCupPercent(), 50);
    DataManager::currentUser()->addReward(Reward::create(kRewardMedal, 25), 1, true);
    EXPECT_FALSE(challenge()->isDisplaySyned());
    EXPECT_EQ(challenge()->getCupDisplayPercent(), 0);
    challenge()->synCupLevel();
    EXPECT_TRUE(challenge()->isDisplaySyned());
    EXPECT_EQ(challenge()->getCupLevel(), 3);
    EXPECT_EQ(challenge()->getMedalNum(), 5);
    EXPECT_EQ(challenge()->getCupItemDisplayPercent(), 25);
    saveAndRestart();
    EXPECT_EQ(challenge()->getCupLevel(), 3);
    EXPECT_EQ(challenge()->getMedalNumDisplay(), 5);
    challenge()->rewardMedal(15);                               // just enough, and the game ends before it is shown
    saveAndRestart();
    EXPECT_FALSE(challenge()->isDisplaySyned());
    challenge()->rewardMedal(1000);
    challenge()->synCupLevel();
    EXPECT_EQ(challenge()->getCupLevel(), 4);                   // there is no higher cup
    EXPECT_EQ(challenge()->getCurrentCupCfg()->getRewardJewels(), 500);
    EXPECT_EQ(challenge()->getCupPercent(), 100);
}

TEST_F(TreasureTest, ARunningChallengeFollowsANewEndDate) {
    challenge()->checkOpen();
    std::string answer = "1.3,2024-11-10";
    JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getStringForKey", [&](std::string) { return answer; });
    FirebaseConfig::callbackUpdateCompleted(true);
    EXPECT_EQ(challenge()->getEndDate(), 1731196800);
    EXPECT_TRUE(challenge()->isCoderNeed());
    answer = "1.4,2024-11-20";                                  // an end date for another version of the app
    FirebaseConfig::callbackUpdateCompleted(true);
    EXPECT_EQ(challenge()->getEndDate(), 1731196800);
    answer = "1.3,2099-01-01";
    FirebaseConfig::callbackUpdateCompleted(true);
    EXPECT_EQ(challenge()->getLeftTime(), 99 * kDay);
}

TEST_F(TreasureTest, ANewEndDateIsInTheNextSave) {
    challenge()->checkOpen();
    JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getStringForKey",
                        [](std::string) { return std::string("1.3,2024-12-16"); });
    FirebaseConfig::callbackUpdateCompleted(true);
    challenge()->rewardKey(1);
    saveAndRestart();
    FirebaseConfig::reset();                                    // the player is offline now
    EXPECT_EQ(challenge()->getEndDate(), kEnd + 10 * kDay);
}

TEST_F(TreasureTest, ALaterEndDateLetsPlayersJoinAfterTheBuiltInOne) {
    setDeviceClock(kEnd + kDay);
    EXPECT_FALSE(challenge()->isChanceToJoin());
    JavaBridge::provide("Analysis/Firebase/FirebaseConfig", "getStringForKey",
                        [](std::string) { return std::string("1.3,2024-12-16"); });
    FirebaseConfig::callbackUpdateCompleted(true);
    challenge()->checkOpen();
    EXPECT_EQ(challenge()->getLeftTime(), 9 * kDay);
}

TEST_F(TreasureTest, EveryStepIsToBeSaved) {
    const struct {
        const char* name;
        std::function<void()> step;
    } cases[] = {
        {"opened", [] { challenge()->checkOpen(); }},
        {"a level drawn", [] { challenge()->getLevel(); }},
        {"a level won", [] { challenge()->roundCompleted(); }},
        {"keys", [] { challenge()->rewardKey(2); }},
        {"the next box", [] { challenge()->enterNextBox(); }},
        {"medals", [] { challenge()->rewardMedal(12); }},
        {"a cup", [] { challenge()->synCupLevel(); }},
        {"a cup paid", [] { challenge()->didClaimCup(); }},
        {"closed", [] { pass(100 * kDay); challenge()->checkClose(); }},
    };
    for (const auto& c : cases) {
        challenge()->coderCompleted();
        c.step();
        EXPECT_TRUE(challenge()->isCoderNeed()) << c.name;
    }
}

TEST_F(TreasureTest, APlayerWhoNeverJoinedHasNothingToSave) {
    EXPECT_FALSE(challenge()->isOpenAndActive());
    challenge()->save(true);
    EXPECT_FALSE(Files::exists(FileConfig::getTreasureChallengeFilePath()));
}
