#include "services/save/rewards/Reward.h"

#include <set>

#include "framework/values/LMDictionary.h"
#include "services/save/rewards/RewardCfg.h"
#include "tests/services/SaveTest.h"

using namespace lumaro2d;

TEST(Reward, ComesBackFromItsDictionary) {
    auto* reward = Reward::create(kRewardLife, 4);
    reward->setIsLivesOverMax(false);
    auto* read = Reward::create(nullptr);
    read->initWithDictionary(reward->encodeWithDictionary());
    EXPECT_EQ(read->getID(), kRewardLife);
    EXPECT_EQ(read->getNum(), 4);
    EXPECT_FALSE(read->getIsLivesOverMax());
    EXPECT_TRUE(read->getIsBatteryOverMax());

    read->initWithDictionary(LMDictionary::create());
    EXPECT_EQ(read->getID(), kRewardNone);
    EXPECT_FALSE(read->getIsBatteryOverMax());
}

TEST(Reward, ShowsACountOrATime) {
    EXPECT_EQ(Reward(kRewardJewels, 30).getNumString(), "x30");
    EXPECT_EQ(Reward(kRewardJewels, 30).getLocalizedMinutesNumber(), "");
    EXPECT_EQ(Reward(kRewardUnlimitedLives, 45).getLocalizedHoursNumber(), "");
    EXPECT_EQ(Reward(kRewardUnlimitedLives, 45).getLocalizedMinutesNumber(), "45");
    EXPECT_EQ(Reward(kRewardUnlimitedLives, 120).getLocalizedHoursNumber(), "2");
    EXPECT_EQ(Reward(kRewardUnlimitedLives, 120).getLocalizedMinutesNumber(), "");
}

TEST(Reward, FeedsTheBoosterWhosePictureItShows) {
    for (int id = kBoostSpiralCandy; id <= kBoostGlove; ++id) {
        EXPECT_EQ(Reward::getPropID(Reward::getBoosterRewardID(BoostID(id))), id);
    }
    EXPECT_EQ(Reward(kRewardUnlimitedPreBooster2, 30).getDisplayRewardID(), kRewardPreBooster2);
    EXPECT_EQ(Reward(kRewardUnlimitedLives, 30).getDisplayRewardID(), kRewardUnlimitedLives);
    EXPECT_EQ(Reward::getPropID(kRewardUnlimitedLives), kBoostNone);
    EXPECT_EQ(Reward::getBoosterRewardID(BoostID(7)), kRewardNone);
}

TEST(RewardCfg, NamesItselfForAnalytics) {
    EXPECT_EQ(RewardCfg::getRewardInfo(kRewardUnlimitedPreBooster1, 120), "限时免费局外道具1_2小时");
    EXPECT_EQ(RewardCfg::getRewardInfo(kRewardUnlimitedLives, 59), "无限生命_59分钟");
    EXPECT_EQ(RewardCfg::getRewardInfo(kRewardJewels, 10), "钻石x10");
    EXPECT_EQ(RewardCfg::getRewardName(kRewardGameBooster3), "未知奖励");
    EXPECT_EQ(RewardCfg::parseRewardType("UnlimitedBooster_2"), kRewardUnlimitedPreBooster2);
    EXPECT_EQ(RewardCfg::parseRewardType("jewels"), kRewardNone);
}

TEST(RewardCfg, DrawsBothGroupsOfBoosters) {
    engine::Random::seed(3);
    std::set<int> drawn;
    int inLevel = 0;
    for (int i = 0; i < 2000; ++i) {
        const RewardType type = RewardCfg::randomBoosterType();
        drawn.insert(type);
        inLevel += type >= kRewardGameBooster1;
    }
    EXPECT_EQ(drawn, (std::set<int>{21, 22, 23, 41, 42, 43}));
    EXPECT_NEAR(inLevel, 420, 60);                      // 21 of 100 draws
}
