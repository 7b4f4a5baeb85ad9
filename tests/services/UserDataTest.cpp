#include "services/save/UserData.h"

#include "services/analytics/TATypes.h"
#include "services/save/ABTestData.h"
#include "services/save/CoinData.h"
#include "services/save/InterstitialADData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ProfileData.h"
#include "services/save/PropData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/ScrewPropData.h"
#include "services/save/rewards/Reward.h"
#include "tests/services/SaveTest.h"

using namespace engine;

class UserDataTest : public SaveTest {
protected:
    static RewardType grant(RewardType type, int number, int multiplier = 1, bool display = false) {
        return DataManager::currentUser()->addReward(Reward::create(type, number), multiplier, display);
    }

    static int owned(BoostID id) { return DataManager::currentUser()->getPropData(id)->getNumber(); }
};

TEST_F(UserDataTest, EveryRewardReachesItsRecordAndTheFile) {
    grant(kRewardCoins, 10, 3);
    grant(kRewardJewels, 5);
    grant(kRewardLife, 2);
    grant(kRewardGameBooster2, 4);
    grant(kRewardUnlimitedPreBooster1, 30);
    grant(kRewardScrewBooster3, 2);
    DataManager::currentUser()->getScrewBatteryData()->use();
    grant(kRewardScrewBattery, 3, 2);
    EXPECT_EQ(DataManager::currentUser()->getScrewBatteryData()->getBatteryReal(), 96);
    grant(kRewardUnlimitedScrewBattery, 30);
    grant(kRewardHeadFrame102, 1);
    grant(kRewardHead9, 1);
    DataManager::saveDataManager();
    EXPECT_FALSE(DataManager::currentUser()->isCoderNeed());

    restart();
    auto* user = DataManager::currentUser();
    EXPECT_EQ(user->getCoinData()->getCoinsReal(), 30);
    EXPECT_EQ(user->getJewelData()->getJewelsReal(), 5);
    EXPECT_EQ(user->getLivesData()->getLivesReal(), 7);
    EXPECT_EQ(owned(kBoostCrossHammer), 4);
    EXPECT_EQ(user->getPropData(kBoostSpiralCandy)->getDisplayUnlimitedSeconds(), 1800);
    EXPECT_EQ(user->getScrewPropData(kScrewBoost3)->getNumber(), 2);
    EXPECT_TRUE(user->getScrewBatteryData()->isInUnlimitedReal());
    EXPECT_TRUE(user->getProfileData()->isHeadFrameUnlocked(102));
    EXPECT_TRUE(user->getProfileData()->isHeadUnlocked(9));
}

TEST_F(UserDataTest, RandomRewardsAreDrawnOnce) {
    const struct {
        RewardType type;
        int first, last;
    } cases[] = {{kRewardRandomPreBooster, 21, 23}, {kRewardRandomGameBooster, 41, 43},
                 {kRewardRandomUnlimitedPreBooster, 62, 64}};
    for (const auto& c : cases) {
        const RewardType granted = grant(c.type, 2, 3);
        EXPECT_GE(granted, c.first);
        EXPECT_LE(granted, c.last);
        auto* prop = DataManager::currentUser()->getPropData(Reward::getPropID(granted));
        EXPECT_EQ(c.first == 62 ? prop->getDisplayUnlimitedSeconds() : prop->getNumber(), c.first == 62 ? 360 : 6);
    }
}

TEST_F(UserDataTest, AnUnknownRewardGrantsNothing) {
    DataManager::saveUserData();
    DataManager::currentUser()->coderCompleted();
    EXPECT_EQ(grant(RewardType(999), 5), kRewardNone);
    EXPECT_EQ(DataManager::currentUser()->addReward(nullptr, 1, false), kRewardNone);
    EXPECT_FALSE(DataManager::currentUser()->isCoderNeed());
}

TEST_F(UserDataTest, TheCounterHoldsItsValueForAFlyingReward) {
    grant(kRewardJewels, 5, 1, true);
    auto* jewels = DataManager::currentUser()->getJewelData();
    EXPECT_EQ(jewels->getJewelsReal(), 5);
    EXPECT_EQ(jewels->getDisplayJewels(), 0);
}

TEST_F(UserDataTest, JewelsOfABonusAreReported) {
    std::vector<int> reported;
    JavaBridge::provide("Analysis/ThinkingAnalytics/TAManager", "diamondChanged",
                        [&](bool, int, int source, int jewels) { reported = {source, jewels}; });
    DataManager::currentUser()->addBonus(Reward::create(kRewardCoins, 5), kTABonusRoom);
    EXPECT_TRUE(reported.empty());
    DataManager::currentUser()->addBonus(Reward::create(kRewardJewels, 5), kTABonusRoom);
    EXPECT_EQ(reported, (std::vector<int>{kTABonusRoom, 5}));
}

TEST_F(UserDataTest, ProgressComesBack) {
    auto* user = DataManager::currentUser();
    user->setUnlockLevel(740);
    EXPECT_FALSE(user->ifAllLevelPassed());
    user->setUnlockLevel(741);
    user->setUnlockScrewLevel(53);
    user->setUnlockingScrewLevel(7);
    user->setLastStayRoomType(kMainSceneScrew);
    user->getABTestData()->resetTag(ABTestTag(3));
    for (int i = 0; i < 10; ++i) user->getInterstitialADData()->addInterstitialValue(kLevelSceneMain, 100, true);
    for (const char* order : {"A", "B"}) user->setOrderCredited(order, true);
    user->setOrderCredited("A", false);
    DataManager::saveUserData();
    restart();
    user = DataManager::currentUser();
    EXPECT_TRUE(user->ifAllLevelPassed());
    EXPECT_TRUE(user->ifAllScrewLevelPassed());
    EXPECT_EQ(user->getUnlockingScrewLevel(), 7);
    EXPECT_EQ(user->getLastStayRoomType(), kMainSceneScrew);
    EXPECT_EQ(user->getABTestData()->getTag(), 3);
    EXPECT_TRUE(user->getInterstitialADData()->canShowInterstitialAd());
    EXPECT_FALSE(user->isOrderCredited("A"));
    EXPECT_TRUE(user->isOrderCredited("B"));
}

TEST_F(UserDataTest, AUsedUpBoosterLeavesTheFile) {
    grant(kRewardGameBooster1, 1);
    DataManager::saveUserData();
    DataManager::currentUser()->getPropData(kBoostHammer)->use();
    EXPECT_TRUE(DataManager::currentUser()->isCoderNeed());
    DataManager::saveUserData();
    restart();
    EXPECT_EQ(owned(kBoostHammer), 0);
}
