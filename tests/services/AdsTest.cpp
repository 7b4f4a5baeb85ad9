#include "services/ads/AdManager.h"

#include <map>

#include "framework/events/LMEvent.h"
#include "framework/events/LMEventCenter.h"
#include "framework/values/LMNumber.h"
#include "services/ads/AdVideoCallback.h"
#include "services/save/AppData.h"
#include "services/save/AppInfo.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

extern "C" void Java_Ads_AdManager_jniAdVideoDidCache(JNIEnv*, jclass, jint);
extern "C" void Java_Ads_AdManager_jniAdANRRateDetected(JNIEnv*, jclass, jint);

static constexpr AdUserANRRate kBad = kAdUserANRRateTooHigh;

// A host whose answers the test sets.
class AdsTest : public SaveTest {
protected:
    AdsTest() {
        static constexpr const char* kConfig = "Analysis/Firebase/FirebaseConfig";
        static constexpr const char* kAds = "Ads/AdManager";
        JavaBridge::provide(kConfig, "getLongForKey", [this](std::string key) { return remote[key]; });
        JavaBridge::provide(kAds, "staticIsSupportAdConsent", [this] { return consent; });
        JavaBridge::provide(kAds, "staticIsSupportAdmobMediation", [this] { return adMob; });
        JavaBridge::provide(kAds, "staticInit", [this](int mediation, int rate, int, bool, bool, bool) {
            network = mediation;
            reportedRate = rate;
        });
        JavaBridge::provide(kAds, "staticShowInterstitial", [](bool, bool) { return true; });
        JavaBridge::provide(kAds, "staticShowAdVideo", [](bool, bool) { return true; });
    }

    std::map<std::string, int64_t> remote;
    bool consent = true, adMob = true;
    int network = 0, reportedRate = -1;             // network 0: none was started
};

TEST_F(AdsTest, ANetworkThatFreezesTheAppIsAvoided) {
    enum { None, AdMob, IronSource };
    const struct {
        const char* what;
        int wanted, policy;
        double adMobBadFor, ironSourceBadFor;       // hours since its rate of freezes was too high; 0: never
        int started;
        bool blocked;
    } cases[] = {
        {"no trouble", AdMob, 0, 0, 0, AdMob, false},
        {"switch while it cools down", IronSource, 0, 0, 10, AdMob, false},
        {"both cool down", IronSource, 0, 10, 10, None, true},
        {"cooled down, but blocked until measured anew", AdMob, 0, 80, 0, AdMob, true},
        {"never block", AdMob, 1, 10, 0, AdMob, false},
        {"the other network", AdMob, 2, 10, 0, IronSource, false},
        {"no ads at all", AdMob, 3, 10, 0, None, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        restart();
        AdManager::reset();
        FirebaseConfig::reset();
        network = None;
        remote = {{"ad_mediation", c.wanted}, {"ad_mediation_anr", c.policy}};
        auto* info = DataManager::sharedAppInfo();
        Clock::freeze(kNoon - c.adMobBadFor * kHour);
        if (c.adMobBadFor > 0) info->detectedUserANRRate(kBad);
        Clock::freeze(kNoon - c.ironSourceBadFor * kHour);
        if (c.ironSourceBadFor > 0) info->detectedUserANRRateIronSource(kBad);
        Clock::freeze(kNoon);

        EXPECT_EQ(AdManager::showAdVideo(true), !c.blocked);
        EXPECT_EQ(network, c.started);
        EXPECT_EQ(AdManager::isAdDisabled(), c.blocked);
    }
}

TEST_F(AdsTest, WithoutConsentFormsOrMediationThereIsOneNetworkLeft) {
    consent = false;
    AdManager::init();
    EXPECT_EQ(network, kAdMediationIronSource);

    AdManager::reset();
    consent = true;
    adMob = false;
    AdManager::init();
    EXPECT_EQ(network, kAdMediationIronSource);
    network = 0;
    AdManager::init();                              // the network is started once in a run
    EXPECT_EQ(network, 0);
}

TEST_F(AdsTest, APurchaseRemovesAllButRewardedVideos) {
    EXPECT_TRUE(AdManager::showInterstitial(true));
    DataManager::sharedAppInfo()->setIsAdRemoved(true);
    EXPECT_FALSE(AdManager::showInterstitial(true));
    EXPECT_TRUE(AdManager::showAdVideo(true));
}

TEST_F(AdsTest, ALoadedVideoIsRememberedAndAnnounced) {
    int platform = 0;
    auto* listener = DataManager::sharedInstance();
    LMEventCenter::sharedInstance()->addListener(kAdVideoCallbackEventDidCache, listener, [&](LMEvent* event) {
        EXPECT_TRUE(DataManager::sharedAppInfo()->isAdSuccessCached());
        platform = dynamic_cast<LMNumber*>(event->getUserData())->intValue();
    });
    Java_Ads_AdManager_jniAdVideoDidCache(JavaBridge::getEnv(), nullptr, 2);
    LMEventCenter::sharedInstance()->removeListener(listener);
    EXPECT_EQ(platform, 2);
}

TEST_F(AdsTest, ABlockedNetworkIsSavedAtOnce) {
    Java_Ads_AdManager_jniAdANRRateDetected(JavaBridge::getEnv(), nullptr, kBad);
    restart();
    EXPECT_TRUE(DataManager::sharedAppInfo()->isANRUser());
}
