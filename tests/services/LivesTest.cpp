#include "services/save/LivesData.h"

#include <functional>

#include "framework/archive/LMCoder.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

class LivesTest : public SaveTest {
protected:
    // Sets the lives as if they were read from a file.
    void setLives(int count, double refillStart) {
        auto* coder = LMCoder::create();
        coder->encodeIntForKey(count, "1");
        coder->encodeDoubleForKey(refillStart, "2");
        lives.initWithCoder(coder);
    }

    LivesData lives;
};

TEST_F(LivesTest, ComeBackWithTime) {
    const struct {
        int lives;
        double ago;
        int expected;
        double nextIn;
    } cases[] = {
        {3, 4000, 5, -1}, {2, 4000, 4, 1400}, {4, 1799, 4, 1}, {4, 1800, 5, -1}, {0, 0, 0, 1800}, {0, 1e9, 5, -1},
        {2, -kHour, 2, 1800},                           // the clock was set back
        {7, 4000, 7, -1},
    };
    for (const auto& c : cases) {
        setLives(c.lives, kNoon - c.ago);
        lives.updateLives();
        EXPECT_EQ(lives.getLivesReal(), c.expected) << c.lives << " lives, started " << c.ago;
        if (c.nextIn >= 0) {
            EXPECT_NEAR(lives.getDisplayNextLivesTime(), c.nextIn, 1e-6);
        }
    }
}

TEST_F(LivesTest, ALifeComesBackNoLaterWhenAnotherIsSpent) {
    lives.use();
    pass(1000);
    lives.use();
    pass(800);
    lives.updateLives();
    EXPECT_EQ(lives.getLivesReal(), 4);
    EXPECT_EQ(lives.getDisplayNextLivesTime(), 1800);
}

TEST_F(LivesTest, TheTimerStopsWhenAllAreThere) {
    lives.use();
    pass(1000);
    lives.reward(1, false, false);
    pass(1000);
    lives.use();
    lives.updateLives();
    EXPECT_EQ(lives.getLivesReal(), 4);
    EXPECT_EQ(lives.getDisplayNextLivesTime(), 1800);
}

TEST_F(LivesTest, ALevelCostsOneAndTheFirstMoveMakesItFinal) {
    EXPECT_TRUE(lives.use());
    EXPECT_EQ(lives.getLivesReal(), 4);
    EXPECT_EQ(lives.getDisplayNextLivesTime(), 1800);
    lives.checkLivesReturn();                           // the level was left before a move
    EXPECT_EQ(lives.getLivesReal(), 5);

    lives.use();
    lives.finishLivesReturn();
    lives.checkLivesReturn();
    EXPECT_EQ(lives.getLivesReal(), 4);

    lives.use();
    for (int visit = 0; visit < 3; ++visit) lives.checkLivesReturn();      // one life comes back once
    EXPECT_EQ(lives.getLivesReal(), 4);
}

TEST_F(LivesTest, ALifeFromAboveTheMaximumReturnsThere) {
    lives.reward(2, true, false);
    lives.use();
    EXPECT_EQ(lives.getLivesReal(), 6);
    lives.checkLivesReturn();
    EXPECT_EQ(lives.getLivesReal(), 7);
}

TEST_F(LivesTest, WithoutOneThereIsNoLevel) {
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(lives.use());
    EXPECT_TRUE(lives.isEmptyReal());
    EXPECT_FALSE(lives.use());
    EXPECT_FALSE(lives.canLivesReturn());
    lives.checkLivesReturn();
    EXPECT_EQ(lives.getLivesReal(), 0);
}

TEST_F(LivesTest, RewardsStopAtTheMaximumUnlessTheyMayExceedIt) {
    setLives(4, kNoon);
    lives.reward(3, false, false);
    EXPECT_EQ(lives.getLivesReal(), 5);
    lives.reward(3, true, false);
    EXPECT_EQ(lives.getLivesReal(), 8);
    lives.reward(1, false, false);
    EXPECT_EQ(lives.getLivesReal(), 8);
}

TEST_F(LivesTest, AnUnlimitedPeriodUsesNoLifeAndGrows) {
    setLives(1, kNoon);
    lives.rewardUnlimited(kHour, false);
    pass(kHour - 600);
    lives.rewardUnlimited(kHour, false);
    EXPECT_EQ(lives.getDisplayUnlimitedTime(), kHour + 600);
    EXPECT_TRUE(lives.use());
    EXPECT_EQ(lives.getLivesReal(), 5);

    pass(kHour + 601);
    EXPECT_FALSE(lives.isInUnlimitedReal());
    EXPECT_TRUE(lives.use());
    EXPECT_EQ(lives.getLivesReal(), 4);
}

TEST_F(LivesTest, UnlimitedLivesWonAfterTheClockWasSetBackRunAtOnce) {
    lives.rewardUnlimited(kHour, false);
    setBack(2 * kHour);
    lives.rewardUnlimited(kHour, false);
    EXPECT_TRUE(lives.isInUnlimitedReal());
    EXPECT_EQ(lives.getDisplayUnlimitedTime(), 2 * kHour);
}

TEST_F(LivesTest, TheCounterWaitsForFlyingRewards) {
    setLives(2, kNoon);
    Reward life(kRewardLife, 1), hour(kRewardUnlimitedLives, 60);
    lives.changeToDisplayTemp();
    lives.addDisplayRewardTemp(&life);
    lives.addDisplayRewardTemp(&hour);
    lives.reward(1, true, false);
    lives.rewardUnlimited(kHour, false);
    EXPECT_EQ(lives.getDispalyNum(), 2);
    EXPECT_FALSE(lives.isDisplayInUnlimited());

    lives.finishDisplayRewardTemp(&life);
    EXPECT_EQ(lives.getDispalyNum(), 3);
    lives.finishDisplayRewardTemp(&hour);
    EXPECT_TRUE(lives.isDisplayInUnlimited());
    EXPECT_EQ(lives.getDispalyNum(), 5);
}

TEST_F(LivesTest, ALifeSpentWhileRewardsFlyLeavesTheCounterAtOnce) {
    setLives(3, kNoon);
    lives.changeToDisplayTemp();
    lives.use();
    EXPECT_EQ(lives.getDispalyNum(), 2);
    lives.reward(1, false, false);
    EXPECT_EQ(lives.getDispalyNum(), 2);
    lives.reward(1, false, true);
    EXPECT_EQ(lives.getDispalyNum(), 3);
    lives.finishTempDisplay();
    EXPECT_EQ(lives.getDispalyNum(), 4);
}

TEST_F(LivesTest, ABoughtRefillFillsAllAndTakesNoneAway) {
    for (int before : {0, 4, 7}) {
        setLives(before, kNoon);
        lives.changeToDisplayTemp();
        lives.refill(false);
        EXPECT_EQ(lives.getLivesReal(), std::max(before, 5));
        EXPECT_EQ(lives.getDispalyNum(), before);
        lives.refill(true);
        EXPECT_EQ(lives.getDispalyNum(), std::max(before, 5));
        lives.finishTempDisplay();
    }
}

TEST_F(LivesTest, EveryChangeIsToBeSaved) {
    const struct {
        const char* name;
        std::function<void()> change;
    } cases[] = {
        {"spent", [&] { lives.use(); }},
        {"spent for good", [&] { lives.finishLivesReturn(); }},
        {"came back", [&] { pass(1800); lives.updateLives(); }},
        {"won", [&] { lives.reward(1, true, false); }},
        {"unlimited", [&] { lives.rewardUnlimited(kHour, false); }},
        {"no longer unlimited", [&] { pass(kHour + 1); lives.isInUnlimitedReal(); }},
        {"refilled", [&] { setLives(1, Clock::now()); lives.refill(false); }},
    };
    for (const auto& c : cases) {
        lives.coderCompleted();
        c.change();
        EXPECT_TRUE(lives.isCoderNeed()) << c.name;
    }
    lives.coderCompleted();
    lives.updateLives();
    EXPECT_FALSE(lives.isCoderNeed());
}

TEST_F(LivesTest, ALifeToReturnSurvivesTheEndOfTheProcess) {
    lives.use();
    auto* coder = LMCoder::create();
    lives.encodeWithCoder(coder);
    LivesData read;
    read.initWithCoder(coder);
    read.checkLivesReturn();
    EXPECT_EQ(read.getLivesReal(), 5);

    EXPECT_TRUE(LivesData().isDefaultValue());
    EXPECT_FALSE(lives.isDefaultValue());
}
