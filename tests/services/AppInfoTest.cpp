#include "services/save/AppInfo.h"

#include "services/save/AppData.h"
#include "services/save/AppRate.h"
#include "services/save/AppSettings.h"
#include "services/save/FileConfig.h"
#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

using namespace engine;

class AppInfoTest : public SaveTest {};

TEST_F(AppInfoTest, TheFirstLaunchIsOver) {
    EXPECT_TRUE(DataManager::sharedAppInfo()->isFirstLaunch());
    EXPECT_TRUE(DataManager::saveAppData());
    restart();
    EXPECT_FALSE(DataManager::sharedAppInfo()->isFirstLaunch());
    EXPECT_TRUE(DataManager::sharedAppInfo()->isFirstLaunchDay());
    pass(kDay);
    EXPECT_FALSE(DataManager::sharedAppInfo()->isFirstLaunchDay());
}

TEST_F(AppInfoTest, ANewVersionIsOnDiskAtOnce) {
    DataManager::sharedAppInfo();
    DataManager::saveAppData();
    version = "1.4.0";
    restart();
    EXPECT_EQ(DataManager::sharedAppInfo()->localAppVersionStr(), "1.4.0");
    EXPECT_FALSE(DataManager::sharedAppInfo()->isCoderNeed());
    EXPECT_FALSE(Files::exists(FileConfig::getUpdateDataFilePath()));       // the player is below level 50
}

TEST_F(AppInfoTest, EverythingComesBack) {
    auto* info = DataManager::sharedAppInfo();
    info->setIsAdRemoved(true);
    info->setIsAdSuccessCached(true);
    info->acceptPrivacyConsent();
    info->didUMPConsentObtain(UMPStatus(3));
    info->detectedUserANRRate(AdUserANRRate(2));
    info->getAppRate()->setAutoPopRateCount(-1);
    pass(100);
    info->detectedUserANRRateIronSource(kAdUserANRRateTooHigh);
    DataManager::sharedAppSettings()->setIsBackgroundSoundOn(false);
    DataManager::saveAppData();
    EXPECT_FALSE(DataManager::sharedAppData()->isCoderNeed());

    restart();
    info = DataManager::sharedAppInfo();
    EXPECT_TRUE(info->isAdRemoved());
    EXPECT_TRUE(info->isAdSuccessCached());
    EXPECT_TRUE(info->isAcceptPrivacyConsent());
    EXPECT_EQ(info->getAcceptPrivacyDate(), kNoon);
    EXPECT_EQ(info->getUMPStatus(), 3);
    EXPECT_FALSE(info->getAppRate()->shouldAutoPopRateAlert(700));
    EXPECT_EQ(info->getUserANRRate(), 2);
    EXPECT_EQ(info->getUserANRDetectedTime(), 0);
    EXPECT_EQ(info->getUserANRDetectedTimeIronSource(), kNoon + 100);
    EXPECT_TRUE(info->isANRUser());
    EXPECT_FALSE(DataManager::sharedAppSettings()->getIsBackgroundSoundOn());
    EXPECT_TRUE(DataManager::sharedAppSettings()->getIsEffectSoundOn());
}

TEST_F(AppInfoTest, TheGameAsksForARatingThreeTimesAtMost) {
    const struct {
        int asked, lastLevel, level;
        bool expected;
    } cases[] = {{0, 1, 19, false},    {0, 1, 20, true},     {1, 20, 119, false}, {1, 20, 120, true},
                 {2, 120, 220, true},  {3, 220, 700, false}, {-1, 1, 700, false}};         // -1: rated
    for (const auto& c : cases) {
        AppRate rate;
        rate.setAutoPopRateCount(c.asked);
        rate.setLastAutoPopRateLevel(c.lastLevel);
        EXPECT_EQ(rate.shouldAutoPopRateAlert(c.level), c.expected) << c.asked << " times, level " << c.level;
    }
}
