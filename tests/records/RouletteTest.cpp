#include "events/roulette/RouletteData.h"

#include <set>

#include "events/roulette/RouletteBonusCfg.h"
#include "services/save/CoinData.h"
#include "services/save/JewelData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"

using namespace engine;

// The wheel has three sectors. The first pays one of its two rewards, the second both, the third nothing. The big
// bonus contains a random booster.
class RouletteTest : public RecordsTest {
protected:
    RouletteTest() {
        writePack("Config.bin", R"({"RouletteBonus": [{"2": 50, "3": 500, "Weight": 7}, {"21": 1, "3": 10, "41": -2},
                                                      {"Weight": 1}, {"82": 1, "2": 30, "61": 30, "3": 5}]})");
        DataConfig::shareInstance()->decrypt();
    }

    static RouletteData* wheel() { return DataManager::currentUser()->getRouletteData(); }
    static int coins() { return DataManager::currentUser()->getCoinData()->getCoinsReal(); }
    static int jewels() { return DataManager::currentUser()->getJewelData()->getJewelsReal(); }
    static int boosters() {
        int count = 0;
        for (BoostID id : {kBoostSpiralCandy, kBoostRainbowCandy, kBoostDoubleButterfly}) {
            count += DataManager::currentUser()->getPropData(id)->getNumber();
        }
        return count;
    }
};

TEST_F(RouletteTest, TheFirstSectorPaysOneRewardTheOthersAll) {
    std::set<int> drawn;
    for (int i = 0; i < 100; ++i) drawn.insert(RouletteData::randomBonus());
    EXPECT_EQ(drawn, (std::set{1, 2, 3}));

    for (int i = 0; i < 100; ++i) wheel()->claimReward(1);
    EXPECT_EQ(jewels() / 50 + coins() / 500, 100);
    EXPECT_GT(jewels(), 1000);
    EXPECT_GT(coins(), 10000);

    const int before = coins();
    EXPECT_EQ(wheel()->claimReward(2)->getID(), kRewardPreBooster1);
    EXPECT_EQ(coins(), before + 10);
    EXPECT_EQ(boosters(), 1);
    EXPECT_EQ(wheel()->claimReward(3), nullptr);
    EXPECT_EQ(wheel()->claimReward(99), nullptr);
}

TEST_F(RouletteTest, FiveSpinsADayWithAPauseBetween) {
    EXPECT_TRUE(wheel()->canWatchVideoNow());
    EXPECT_TRUE(wheel()->isDefaultValue());
    for (int spin = 1; spin <= 5; ++spin) {
        EXPECT_TRUE(wheel()->canWatchVideoNow()) << spin;
        wheel()->claimReward(2);
        restart();
        EXPECT_EQ(wheel()->getTodayWatchVideoForRouletteRemainTimes(), 5 - spin);
        EXPECT_FALSE(wheel()->canWatchVideoNow());
        pass(120);
        if (spin < 5) {
            EXPECT_EQ(wheel()->getWatchVideoForRouletteCoolTime(), 180);
        }
        pass(180);
    }
    EXPECT_EQ(wheel()->getWatchVideoForRouletteCoolTime(), 12 * kHour - 5 * 300);
    EXPECT_EQ(wheel()->getBigRewardsCoolTime(), 12 * kHour - 5 * 300);
    pass(12 * kHour);
    EXPECT_TRUE(wheel()->canWatchVideoNow());
    EXPECT_EQ(wheel()->getTodayWatchVideoForRouletteTimesWithReset(), 0);
}

TEST_F(RouletteTest, ASpinAfterMidnightBelongsToTheNewDay) {
    for (int i = 0; i < 4; ++i) wheel()->claimReward(3);
    pass(12 * kHour + 5);                                       // the video began before midnight
    wheel()->claimReward(3);
    EXPECT_EQ(wheel()->getTodayWatchVideoForRouletteTimesWithReset(), 1);
    EXPECT_EQ(wheel()->getFinishedCount(), 1);
}

TEST_F(RouletteTest, AClockThatWasSetBackLocksNothing) {
    pass(365 * kDay);
    for (int i = 0; i < 5; ++i) wheel()->claimReward(3);
    setBack(365 * kDay);
    EXPECT_EQ(wheel()->getTodayWatchVideoForRouletteRemainTimes(), 5);
    EXPECT_EQ(wheel()->getWatchVideoForRouletteCoolTime(), 300);
    pass(300);
    EXPECT_TRUE(wheel()->canWatchVideoNow());
}

TEST_F(RouletteTest, TheBigBonusKeepsItsBoosterUntilItIsPaid) {
    for (int i = 0; i < 5; ++i) wheel()->claimReward(3);
    auto kinds = [](const DisplayedRewardCounts& rewards) {
        std::vector<int> result;
        for (const auto& entry : rewards) result.push_back(entry.first);
        return result;
    };
    const auto shown = kinds(wheel()->getBigRouletteBonusReward());
    ASSERT_EQ(shown.size(), 4u);
    EXPECT_EQ(std::vector(shown.begin(), shown.begin() + 3), (std::vector<int>{61, 2, 3}));
    EXPECT_TRUE(shown[3] >= 21 && shown[3] <= 23);
    for (int i = 0; i < 10; ++i) {
        restart();
        EXPECT_EQ(kinds(wheel()->getBigRouletteBonusReward()), shown);
    }
    EXPECT_EQ(kinds(wheel()->claimFiniehdCountBonus()), shown);
    restart();
    EXPECT_EQ(wheel()->getFinishedCount(), 0);
    EXPECT_EQ(jewels(), 30);
    EXPECT_EQ(boosters(), 1);
    std::set<int> later;
    for (int i = 0; i < 50; ++i) later.insert(kinds(wheel()->claimFiniehdCountBonus()).back());
    EXPECT_EQ(later, (std::set{21, 22, 23}));
}

TEST_F(RouletteTest, TheBigBonusNeedsFiveSpinsOnOneDay) {
    for (int i = 0; i < 4; ++i) wheel()->claimReward(3);
    wheel()->checkResetFinishCount();
    EXPECT_EQ(wheel()->getFinishedCount(), 4);
    pass(kDay);
    wheel()->checkResetFinishCount();
    EXPECT_EQ(wheel()->getFinishedCount(), 0);
}

TEST_F(RouletteTest, OpensByItselfOnceADay) {
    EXPECT_TRUE(wheel()->shouldAutoPopNow());
    wheel()->setAutoPopTime(Clock::now() + 0.5);
    EXPECT_FALSE(wheel()->shouldAutoPopNow());
    DataManager::saveUserData();
    restart();
    EXPECT_FALSE(wheel()->shouldAutoPopNow());
    pass(kDay);
    EXPECT_TRUE(wheel()->shouldAutoPopNow());
    setDeviceClock(4e9);                                        // beyond what an `int` holds
    wheel()->setAutoPopTime(4e9);
    DataManager::saveUserData();
    restart();
    EXPECT_FALSE(wheel()->shouldAutoPopNow());
}

TEST_F(RouletteTest, WithoutConfigurationASpinPaysNothing) {
    DataConfig::reset();
    EXPECT_EQ(RouletteData::randomBonus(), 1);
    EXPECT_EQ(wheel()->claimReward(1), nullptr);
    EXPECT_TRUE(wheel()->claimFiniehdCountBonus().empty());
}
