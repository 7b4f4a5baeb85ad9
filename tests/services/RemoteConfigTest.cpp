#include "services/analytics/FirebaseConfig.h"

#include <map>

#include "framework/events/LMEventCenter.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/config/GameConstants.h"
#include "tests/services/SaveTest.h"

using namespace engine;
using namespace lumaro2d;

extern "C" void Java_Analysis_Firebase_FirebaseConfig_jniFirebaseConfigUpdateCompleted(JNIEnv*, jclass, jboolean);

class RemoteConfigTest : public SaveTest {
protected:
    RemoteConfigTest() {
        static constexpr const char* kClass = "Analysis/Firebase/FirebaseConfig";
        JavaBridge::provide(kClass, "getStringForKey", [this](std::string key) { return ask(key); });
        JavaBridge::provide(kClass, "getLongForKey", [this](std::string key) { return LMString::int64Value(ask(key)); });
        JavaBridge::provide(kClass, "getBoolForKey", [this](std::string key) { return ask(key) == "true"; });
    }

    std::string ask(const std::string& key) {
        ++questions;
        return server[key];
    }

    // Simulates the end of a fetch that brought these values.
    void fetch(const std::map<std::string, std::string>& values) {
        server = values;
        Java_Analysis_Firebase_FirebaseConfig_jniFirebaseConfigUpdateCompleted(JavaBridge::getEnv(), nullptr, false);
    }

    std::map<std::string, std::string> server;
    int questions = 0;
};

TEST_F(RemoteConfigTest, BeforeTheFirstFetchTheGamesOwnValuesHold) {
    server = {{"rate_start_level", "7"}, {"ad_mediation", "2"}, {"race_challenge_enable", "false"}};
    EXPECT_EQ(FirebaseConfig::getUserRateStartLevel(), 20);
    EXPECT_TRUE(FirebaseConfig::isRaceChallengeEnbale());
    EXPECT_EQ(FirebaseConfig::getAdANRUserCoolTimeHours(), 72);
    EXPECT_EQ(FirebaseConfig::getAdMediation(), 2);                     // read even before the first fetch
}

TEST_F(RemoteConfigTest, EveryFetchIsReadAfreshAndOnce) {
    int updates = 0;
    LMEventCenter::sharedInstance()->addListener(kFirebaseConfigCallbackEventDidUpdate, DataManager::sharedInstance(),
                                                 [&](LMEvent*) { ++updates; });
    fetch({{"video_ad_free_lives", "9"}, {"is_high_value_user", "true"}, {"latest_client_version", "2.0"}});
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(FirebaseConfig::getVideoAdFreeLivesNum(), 9);
        EXPECT_TRUE(FirebaseConfig::isHighValueUser());
        EXPECT_EQ(FirebaseConfig::getLatestVersionStr(), "2.0");
    }
    EXPECT_EQ(questions, 3);

    fetch({{"video_ad_free_lives", "0"}});
    EXPECT_EQ(FirebaseConfig::getVideoAdFreeLivesNum(), kMaxTimesForVideoLivesPerDay);
    EXPECT_FALSE(FirebaseConfig::isHighValueUser());
    EXPECT_EQ(FirebaseConfig::getLatestVersion(), nullptr);
    EXPECT_EQ(updates, 2);
    LMEventCenter::sharedInstance()->removeListener(DataManager::sharedInstance());
}

TEST_F(RemoteConfigTest, ThreeNumbersComeInOrder) {
    const struct {
        const char* value;
        int low, medium, high;
    } cases[] = {{"200,30", 30, 200, 200}, {"50,10,30", 10, 30, 50}, {"7", 7, 7, 7}, {"9,8,7,1", 7, 8, 9},
                 {"", 41, 145, 251},       {"x,5", 0, 5, 5}};
    for (const auto& c : cases) {
        fetch({{"interstitial_ad_levels", c.value}});
        int low, medium, high;
        FirebaseConfig::getInterstitialAdLevels(low, medium, high);
        EXPECT_EQ(low, c.low) << c.value;
        EXPECT_EQ(medium, c.medium) << c.value;
        EXPECT_EQ(high, c.high) << c.value;
    }
}

TEST_F(RemoteConfigTest, TheTreasureEndsOnTheDateOfItsVersion) {
    LMVersion ours("1.3.7"), other("1.4");
    double end = 5;
    EXPECT_FALSE(FirebaseConfig::getTCEndDate(true, &ours, end));
    fetch({{"tc_end_date", "1.3.0,2024-12-6"}});
    EXPECT_TRUE(FirebaseConfig::isTCNeedUpdateForJoinedVersion());
    EXPECT_TRUE(FirebaseConfig::getTCEndDate(true, &ours, end));
    EXPECT_EQ(end, 1733443200);
    EXPECT_FALSE(FirebaseConfig::isTCNeedUpdateForJoinedVersion());
    EXPECT_TRUE(FirebaseConfig::isTCNeedUpdateForCurrentVersion());
    EXPECT_FALSE(FirebaseConfig::getTCEndDate(false, &other, end));

    for (const char* useless : {"", "1.3", "1.3,soon", "2.0,2024-12-6"}) {
        fetch({{"tc_end_date", useless}});
        EXPECT_FALSE(FirebaseConfig::getTCEndDate(true, &ours, end)) << useless;
    }
    EXPECT_EQ(end, 1733443200);

    fetch({{"tc_end_date", "1.3,99999999999-99999999999-99999999999"}});
    FirebaseConfig::getTCEndDate(true, &ours, end);                     // may return anything, but must not crash
}
