#include "events/dailybonus/DailyBonusData.h"

#include <set>

#include "events/dailybonus/DailyBonusCfg.h"
#include "services/save/CoinData.h"
#include "services/save/FileConfig.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"

using namespace engine;
using namespace lumaro2d;

// Day n of a week pays n coins. Days 8, 15, 22 and 30 of a month also open a box with 1000 coins or more.
class DailyBonusTest : public RecordsTest {
protected:
    DailyBonusTest() {
        writePack("Config.bin", R"({"DailyBonus": {"1": {}, "3": {
            "1": {"3": 1}, "2": {"3": 2, "83": 1}, "3": {"3": 3, "83": 1}, "4": {"3": 4, "82": 1},
            "5": {"3": 5, "82": 1, "0": 9}, "6": {"3": 6, "82": 1}, "7": {"3": 7, "21": 5, "65": 30}, "8": {"3": 99}},
            "4": {"8": {"3": 1000}, "15": {"3": 1000}, "22": {"3": 1000}, "30": {"3": 2000, "101": 1}}}})");
        DataConfig::shareInstance()->decrypt();
        setServerTime(kNoon);
    }

    static DailyBonusData* bonus() { return DataManager::currentUser()->getDailyBonusData(); }
    static int coins() { return DataManager::currentUser()->getCoinData()->getCoinsReal(); }

    // Claims the bonus as its dialog does. False when none is due.
    static bool claim() {
        bonus()->checkShouldResetDailyBonus();
        if (!bonus()->checkDailyBonusAvailable()) return false;
        bonus()->claimReward();
        return true;
    }
};

TEST_F(DailyBonusTest, EveryDayIsPaidOnceThroughTwoMonths) {
    int expected = 0;
    for (int day = 0; day < 60; ++day) {
        EXPECT_TRUE(claim()) << day;
        const int ofMonth = day % 30 + 1;
        expected += day % 7 + 1;
        if (ofMonth == 30) expected += 2000;
        if (ofMonth == 8 || ofMonth == 15 || ofMonth == 22) expected += 1000;
        restart();                                              // the claim has been saved already
        EXPECT_EQ(coins(), expected) << day;
        EXPECT_FALSE(claim());
        EXPECT_EQ(bonus()->getMonthlyBonusDay(), ofMonth);
        pass(kDay);
    }
    EXPECT_TRUE(DataManager::currentUser()->getProfileData()->isHeadFrameUnlocked(101));
    const auto* cfg = DataConfig::shareInstance()->getDailyBonusCfg();
    EXPECT_EQ(cfg->getMonthRewardsSpecificDay(30).size(), 1u);
}

TEST_F(DailyBonusTest, TheNextClaimIsDueAtMidnightWhereThePlayerLives) {
    const struct {
        const char* zone;
        int hour;                                               // UTC
        double wait;
    } cases[] = {{"UTC0", 12, 12}, {"<+03>-3", 22, 23}, {"<+03>-3", 20, 1}, {"<-05>5", 2, 3}, {"<-05>5", 12, 17},
                 {"<+13>-13", 12, 23}, {"<-11>11", 10, 1}};
    for (const auto& c : cases) {
        restart();
        std::remove(FileConfig::getDailyBonusDataFilePath().c_str());
        std::remove(FileConfig::getDailyBonusDataFilePathForBackup().c_str());
        useTimeZone(c.zone);
        const double now = kNoon + (c.hour - 12) * kHour;
        setDeviceClock(now);
        setServerTime(now);
        EXPECT_TRUE(claim());
        useTimeZone("<+09>-9");                                 // the player travels
        restart();
        EXPECT_EQ(bonus()->getDailyBonusRemainSeconds(), c.wait * kHour) << c.zone << " " << c.hour;
    }
}

TEST_F(DailyBonusTest, AMissedDayStartsTheWeekAgain) {
    for (int day = 0; day < 3; ++day) {
        claim();
        pass(kDay);
    }
    setServerTime(kNoon + 3.5 * kDay);                          // the last moment of the day
    bonus()->checkShouldResetDailyBonus();
    EXPECT_EQ(bonus()->getDailyBonusIndex(), 4);
    pass(1);
    bonus()->checkShouldResetDailyBonus();
    EXPECT_EQ(bonus()->getDailyBonusIndex(), 1);
    EXPECT_EQ(bonus()->getMonthlyBonusDay(), 3);
    EXPECT_TRUE(claim());
    EXPECT_EQ(coins(), 1 + 2 + 3 + 1);
}

TEST_F(DailyBonusTest, TheDevicesClockBringsNoBonus) {
    EXPECT_TRUE(claim());
    setDeviceClock(kNoon + 5 * kDay);
    EXPECT_FALSE(claim());
    setDeviceClock(kNoon - 5 * kDay);
    EXPECT_FALSE(claim());
    pass(kDay);
    EXPECT_TRUE(claim());
    EXPECT_EQ(coins(), 1 + 2);
}

TEST_F(DailyBonusTest, AClaimUnderAWrongClockDoesNotLockTheBonus) {
    setServerTime(kNoon + 400 * kDay);
    EXPECT_TRUE(claim());
    setServerTime(kNoon);
    EXPECT_FALSE(claim());
    EXPECT_EQ(bonus()->getDailyBonusRemainSeconds(), 12 * kHour);
    pass(12 * kHour);
    EXPECT_TRUE(claim());
}

TEST_F(DailyBonusTest, AWeekBringsEachBoosterBeforeOneComesAgain) {
    std::set<int> afterAll;
    for (int week = 0; week < 40; ++week) {
        bonus()->initDailyBonusReward();
        auto randomOf = [](int day) {
            RewardCounts rewards = bonus()->getDailyBonusReward(day);
            rewards.erase(kRewardCoins);
            EXPECT_EQ(rewards.size(), 1u);
            return int(rewards.begin()->first);
        };
        EXPECT_EQ((std::set{randomOf(2), randomOf(3)}), (std::set{41, 43}));
        EXPECT_EQ((std::set{randomOf(4), randomOf(5), randomOf(6)}), (std::set{21, 22, 23}));
        const RewardCounts last = bonus()->getDailyBonusReward(7);
        EXPECT_EQ(last.at(kRewardPreBooster1), 5);
        afterAll.insert(last.rbegin()->first);
    }
    EXPECT_EQ(afterAll, (std::set{62, 63, 64}));
    EXPECT_TRUE(bonus()->getDailyBonusReward(8).empty());
}

TEST_F(DailyBonusTest, TheWeekThatWasDrawnIsTheWeekThatIsPaid) {
    RewardDays drawn;
    for (int day = 1; day <= 7; ++day) drawn[day] = bonus()->getDailyBonusReward(day);
    for (int day = 1; day <= 7; ++day) {
        EXPECT_EQ(bonus()->getDailyBonusReward(day), drawn[day]);
        claim();
        restart();
        Random::seed(day);
        pass(kDay);
    }
    bonus()->checkShouldResetDailyBonus();
    EXPECT_EQ(bonus()->getDailyBonusIndex(), 1);
}

TEST_F(DailyBonusTest, EachWeekIsDrawnAnew) {
    std::set<RewardType> boosters;                              // those of each week's last day
    for (int day = 0; day < 10 * 7; ++day) {
        claim();
        boosters.insert(bonus()->getDailyBonusReward(7).rbegin()->first);
        pass(kDay);
    }
    EXPECT_GT(boosters.size(), 1u);
}

TEST_F(DailyBonusTest, OpensByItselfOnceADayWhenThereIsSomethingToClaim) {
    EXPECT_FALSE(bonus()->shouldAutoPopDailyBonusAlert());      // on the first day only from level 10 on
    DataManager::currentUser()->setUnlockLevel(10);
    EXPECT_TRUE(bonus()->shouldAutoPopDailyBonusAlert());
    bonus()->setLatestAutoPopDailyBonusTime(Clock::now());
    EXPECT_FALSE(bonus()->shouldAutoPopDailyBonusAlert());
    pass(13 * kHour);
    EXPECT_TRUE(bonus()->shouldAutoPopDailyBonusAlert());
    claim();
    EXPECT_FALSE(bonus()->shouldAutoPopDailyBonusAlert());
}

TEST_F(DailyBonusTest, WithoutConfigurationTheDayStaysClaimable) {
    restartWithNewPacks();
    EXPECT_TRUE(claim());
    EXPECT_EQ(bonus()->getDailyBonusIndex(), 1);
    DataConfig::shareInstance()->decrypt();
    EXPECT_TRUE(claim());
    EXPECT_EQ(coins(), 1);
}

class DailyBonusOfflineTest : public RecordsTest {};

TEST_F(DailyBonusOfflineTest, NothingIsDueBeforeTheServerTellsTheTime) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");             // a process in which nobody has asked a server yet
    EXPECT_EXIT({
        DailyBonusData data;
        data.checkShouldResetDailyBonus();
        const bool isDue = data.checkDailyBonusAvailable() || data.shouldAutoPopDailyBonusAlert();
        std::exit(isDue || data.isCoderNeed() || data.getDailyBonusRemainSeconds() != 0 ? 1 : 0);
    }, testing::ExitedWithCode(0), "");
}
