#include "services/save/AppInfo.h"
#include "services/save/InterstitialADData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "tests/services/SaveTest.h"

using namespace engine;

class AdPacingTest : public SaveTest {
protected:
    InterstitialADData pacing;
};

TEST_F(AdPacingTest, PointsOfALevelGrowWithThePlayer) {
    const struct {
        LevelScene scene;
        int level;
        int won, lost;
    } cases[] = {{kLevelSceneMain, 40, 0, 0},    {kLevelSceneMain, 41, 35, 20},  {kLevelSceneMain, 145, 40, 25},
                 {kLevelSceneMain, 251, 50, 25}, {kLevelSceneTreasure, 1, 50, 25}};
    for (const auto& c : cases) {
        EXPECT_EQ(pacing.getInterstitialValue(c.scene, c.level, true), c.won) << c.level;
        EXPECT_EQ(pacing.getInterstitialValue(c.scene, c.level, false), c.lost) << c.level;
    }
}

TEST_F(AdPacingTest, AnAdIsDueAfterAHundredPoints) {
    pacing.addInterstitialValue(kLevelSceneMain, 40, true);
    EXPECT_FALSE(pacing.isCoderNeed());
    for (int level = 41; level <= 42; ++level) pacing.addInterstitialValue(kLevelSceneMain, level, true);
    EXPECT_FALSE(pacing.canShowInterstitialAd());
    pacing.addInterstitialValue(kLevelSceneMain, 43, true);
    EXPECT_TRUE(pacing.canShowInterstitialAd());
    pacing.reset();
    EXPECT_TRUE(pacing.isDefaultValue());
}

TEST_F(AdPacingTest, TheAdIsLoadedOneLevelAhead) {
    int loads = 0;
    JavaBridge::provide("Ads/AdManager", "staticPrepareInterstitial", [&](bool) { ++loads; });
    pacing.addInterstitialValue(kLevelSceneMain, 41, true);
    EXPECT_EQ(loads, 0);
    pacing.addInterstitialValue(kLevelSceneMain, 42, true);
    EXPECT_EQ(loads, 1);
    pacing.addInterstitialValue(kLevelSceneMain, 43, true);
    EXPECT_EQ(loads, 1);
    InterstitialADData().addInterstitialValue(kLevelSceneMain, 251, true);      // 50 points now, 50 with the next level
    EXPECT_EQ(loads, 2);
}

TEST_F(AdPacingTest, VideosAreOfferedFromLevelFifteenOnceOneWasLoaded) {
    auto* user = DataManager::currentUser();
    user->setUnlockLevel(14);
    EXPECT_FALSE(user->getVideoData()->isOpen());
    user->setUnlockLevel(15);
    EXPECT_TRUE(user->getVideoData()->isOpen());
    EXPECT_FALSE(user->getVideoData()->ifShowVideoAD());
    DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
    EXPECT_TRUE(user->getVideoData()->ifShowVideoAD());
}

TEST_F(AdPacingTest, TheConsentPromptOpensFourTimesAtMost) {
    JavaBridge::provide("Ads/AdManager", "staticIsConsentRejectedAndReadyAgain", [] { return true; });
    auto* info = DataManager::sharedAppInfo();
    EXPECT_TRUE(info->shouldAutoPopupUMPConsent());
    info->didUMPConsentObtain(UMPStatus(2));
    EXPECT_FALSE(info->shouldAutoPopupUMPConsent());
    pass(kDay);
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(info->shouldAutoPopupUMPConsent());
        info->addAutoPopupUMPConsentTimes();
        pass(2 * kDay);
        EXPECT_FALSE(info->shouldAutoPopupUMPConsent());
        pass(kDay);
    }
    EXPECT_FALSE(info->shouldAutoPopupUMPConsent());
}
