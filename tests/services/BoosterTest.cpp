#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"
#include "services/save/PropData.h"
#include "tests/services/SaveTest.h"

using namespace lumaro2d;

class BoosterTest : public SaveTest {
protected:
    PropData booster{kBoostHammer};
};

TEST_F(BoosterTest, IsUsedUp) {
    booster.unlock();
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(booster.use());
    EXPECT_FALSE(booster.use());
    EXPECT_TRUE(booster.isEmpty());
}

TEST_F(BoosterTest, UnlimitedPeriodsAddUpAndEnd) {
    booster.rewardUnlimited(1800);
    pass(600);
    booster.rewardUnlimited(1800);
    EXPECT_EQ(booster.getDisplayUnlimitedSeconds(), 3000);
    booster.coderCompleted();
    pass(3001);
    EXPECT_FALSE(booster.isInUnlimited());
    EXPECT_TRUE(booster.isCoderNeed());
    EXPECT_TRUE(booster.isEmpty());
}

TEST_F(BoosterTest, APeriodIsNotForgottenWhenTheClockWasSetBack) {
    booster.rewardUnlimited(1800);
    setBack(5);
    EXPECT_FALSE(booster.isEmpty());
    pass(10);
    EXPECT_TRUE(booster.isInUnlimited());
}

TEST_F(BoosterTest, BothFormsKeepEverything) {
    booster.addNumber(2);
    booster.rewardUnlimited(60);
    PropData fromDictionary, fromCoder;
    fromDictionary.initWithDictionary(booster.encodeWithDictionary());
    auto* coder = LMCoder::create();
    booster.encodeWithCoder(coder);
    fromCoder.initWithCoder(coder);
    for (PropData* read : {&fromDictionary, &fromCoder}) {
        EXPECT_EQ(read->getBoostID(), kBoostHammer);
        EXPECT_EQ(read->getNumber(), 2);
        EXPECT_EQ(read->getDisplayUnlimitedSeconds(), 60);
    }

    fromCoder.initWithCoder(LMCoder::create());
    fromDictionary.initWithDictionary(LMDictionary::create());
    EXPECT_EQ(fromCoder.getBoostID(), 1);
    EXPECT_EQ(fromDictionary.getBoostID(), 0);
}
