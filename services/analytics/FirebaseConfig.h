#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
class LMVersion;
}
class FirebaseCfgCache;

// Posted when a fetch has ended, without an object.
inline constexpr const char* kFirebaseConfigCallbackEventDidUpdate = "kFirebaseConfigCallbackEventDidUpdate";

// The tuning values of the game that a server may change. The Java side fetches them. Until the first fetch of a run
// has ended, most getters return the game's own defaults; they also do for values that make no sense.
class FirebaseConfig {
public:
    static void updateConfig();                             // starts a fetch
    static bool isUpdated() { return m_didUpdate; }         // a fetch has ended in this run
    static void callbackUpdateCompleted(bool success);
    static void reset();                                    // back to the state at the start of the process; for tests

    // One value by its key. Once read, it stays the same until the next update.
    static bool hasConfigForKey(const std::string& key);
    static std::string getStringForKey(const std::string& key);
    static bool getBoolForKey(const std::string& key);
    static int64_t getLongForKey(const std::string& key);
    static double getDoubleForKey(const std::string& key);
    static int getIntForKey(const std::string& key);
    static float getFloatForKey(const std::string& key);

    // Ad networks.
    static int getAdMediation();                            // an `AdMediation`
    static bool didUpdateAdMediationConfig();
    static int getAdMediationANR();                         // 0 to 3, an `ANRPolicy` of AdManager.cpp
    static int getAdANRUserCoolTimeHours();
    static int getAdMediationFill();
    static bool isAdConsentDisabled();
    static bool isAdAutoCacheDisabled();

    // The prompt to rate the game.
    static int getUserRateStartLevel();
    static int getUserRateLevelStep();
    static int getUserRateTotalCount();

    // For interstitial ads: where three ranges of levels begin, and the points for a won or failed level in each.
    static void getInterstitialAdLevels(int& low, int& medium, int& high);
    static void getInterstitialAdWinValue(int& low, int& medium, int& high);
    static void getInterstitialAdFailValue(int& low, int& medium, int& high);

    // How many rewarded videos a day each purpose has, and the seconds between two. TC: in the treasure challenge.
    static int getVideoAdFreeLivesNum();
    static int getVideoAdStoreJewelNum();
    static int getVideoAdFreeBoosterNum();
    static int getVideoAdFreeBoosterNumTC();
    static int getVideoAdPlayOnNum();
    static int getVideoAdPlayOnNumTC();
    static int getVideoAdRouletteNum();
    static int getVideoAdLevelCompletedNum();
    static int getVideoAdFreeScrewBatteryNum();
    static int getVideoAdStoreJewelCoolTime();
    static int getVideoAdRouletteCoolTime();

    static int getABTestDailyBonus();
    static bool isLimitedPurchase();
    static bool isHighValueUser();

    static bool isRaceChallengeEnbale();
    static int getRaceChallengeDurationHours();
    static int getRaceChallengeCDMinutes();

    // The newest version of the app, empty or null when none is announced.
    static std::string getLatestVersionStr();
    static lumaro2d::LMVersion* getLatestVersion();
    static bool isNewVersionAvailable(bool majorOrMinorOnly);

    // Whether major and minor number agree. Configuration for an app version looks only at these two.
    static bool isSameFeatureVersion(const lumaro2d::LMVersion& a, const lumaro2d::LMVersion& b);

    // Gives the end of the treasure challenge in seconds since 1970; false when none is configured for this version.
    static bool getTCEndDate(bool forJoinedVersion, lumaro2d::LMVersion* version, double& date);
    static bool isTCNeedUpdateForJoinedVersion();
    static bool isTCNeedUpdateForCurrentVersion();

private:
    struct CachedNumber {
        int (FirebaseCfgCache::*get)();
        void (FirebaseCfgCache::*set)(int);
    };
    using TripleCache = std::array<CachedNumber, 3>;

    static FirebaseCfgCache* cache();
    static void cacheValue(const std::string& key, engine::Ref* value);
    template <class Value>
    static Value readNumber(const std::string& key, Value (*ask)(const std::string&));

    // Gives `fallback` before the first update and for a value that isn't positive.
    static int getPositive(const char* key, int fallback, const CachedNumber& cached);

    // Sets the three numbers, or leaves them as they are when the key has no value. Cached numbers below `least`
    // haven't been read yet.
    static void getTriple(const char* key, const TripleCache& cached, int least, int& low, int& medium, int& high);

    static bool m_didUpdate;
    static engine::RefPtr<lumaro2d::LMDictionary> m_cfgDicCache;    // what was read, by key
    static engine::RefPtr<FirebaseCfgCache> m_cfgCache;             // what was parsed and is valid
};
