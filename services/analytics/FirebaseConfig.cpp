#include "services/analytics/FirebaseConfig.h"

#include <algorithm>
#include <array>

#include "framework/date/DateUtil.h"
#include "framework/events/LMEventCenter.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/ads/AdTypes.h"
#include "services/analytics/FirebaseCfgCache.h"
#include "services/analytics/android/FirebaseConfig_Android.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/UpdateData.h"

using namespace engine;
using namespace lumaro2d;

bool FirebaseConfig::m_didUpdate = false;
RefPtr<LMDictionary> FirebaseConfig::m_cfgDicCache;
RefPtr<FirebaseCfgCache> FirebaseConfig::m_cfgCache;

// One value by its key

void FirebaseConfig::updateConfig() { FirebaseConfig_Android::updateConfig(); }

void FirebaseConfig::cacheValue(const std::string& key, Ref* value) {
    if (!m_cfgDicCache) m_cfgDicCache = LMDictionary::create();
    m_cfgDicCache->set(value, key);
}

std::string FirebaseConfig::getStringForKey(const std::string& key) {
    if (key.empty()) return "";
    if (auto* known = LMDictionary::tryToGetStringValue(m_cfgDicCache, key)) return known->getString();
    const std::string text = FirebaseConfig_Android::getStringForKey(key);
    if (!text.empty()) cacheValue(key, LMString::create(text));
    return text;
}

template <class Value>
Value FirebaseConfig::readNumber(const std::string& key, Value (*ask)(const std::string&)) {
    if (key.empty()) return Value();
    if (!LMDictionary::tryToGetNumberValue(m_cfgDicCache, key, false)) cacheValue(key, LMNumber::create(ask(key)));
    return readValue(m_cfgDicCache->at(key), Value());
}

bool FirebaseConfig::getBoolForKey(const std::string& key) {
    return readNumber(key, &FirebaseConfig_Android::getBoolForKey);
}

int64_t FirebaseConfig::getLongForKey(const std::string& key) {
    return readNumber(key, &FirebaseConfig_Android::getLongForKey);
}

double FirebaseConfig::getDoubleForKey(const std::string& key) {
    return readNumber(key, &FirebaseConfig_Android::getDoubleForKey);
}

int FirebaseConfig::getIntForKey(const std::string& key) { return static_cast<int>(getLongForKey(key)); }
float FirebaseConfig::getFloatForKey(const std::string& key) { return static_cast<float>(getDoubleForKey(key)); }
bool FirebaseConfig::hasConfigForKey(const std::string& key) { return !getStringForKey(key).empty(); }

// Typed values

FirebaseCfgCache* FirebaseConfig::cache() {
    if (!m_cfgCache) m_cfgCache = RefPtr<FirebaseCfgCache>::adopt(new FirebaseCfgCache());
    return m_cfgCache;
}

void FirebaseConfig::callbackUpdateCompleted(bool) {
    m_didUpdate = true;                     // also after a failed fetch: the host still has its last values
    m_cfgDicCache = nullptr;
    cache()->reset();
    cache()->setIsTCUpdatedForJoinedVersion(true);
    cache()->setIsTCUpdatedForCurrentVersion(true);
    LMEventCenter::sharedInstance()->postEvent(kFirebaseConfigCallbackEventDidUpdate, nullptr);
}

void FirebaseConfig::reset() {
    m_didUpdate = false;
    m_cfgDicCache = nullptr;
    m_cfgCache = nullptr;
}

int FirebaseConfig::getPositive(const char* key, int fallback, const CachedNumber& cached) {
    const int known = (cache()->*cached.get)();
    if (known > 0) return known;
    const int value = m_didUpdate ? getIntForKey(key) : 0;
    if (value <= 0) return fallback;
    (cache()->*cached.set)(value);
    return value;
}

int FirebaseConfig::getAdMediation() {
    return getIntForKey("ad_mediation") == kAdMediationIronSource ? kAdMediationIronSource : kAdMediationAdMob;
}

bool FirebaseConfig::didUpdateAdMediationConfig() { return m_didUpdate || getIntForKey("ad_mediation") != 0; }

int FirebaseConfig::getAdMediationANR() {
    const int policy = getIntForKey("ad_mediation_anr");
    return policy >= 1 && policy <= 3 ? policy : 0;
}

int FirebaseConfig::getAdANRUserCoolTimeHours() {
    const int hours = getIntForKey("ad_anr_cool_hours");
    return hours == 0 && !m_didUpdate ? 72 : hours;
}

int FirebaseConfig::getAdMediationFill() { return getIntForKey("ad_mediation_fill") == kAdMediationFillOn; }
bool FirebaseConfig::isAdConsentDisabled() { return getBoolForKey("ad_consent_disabled"); }
bool FirebaseConfig::isAdAutoCacheDisabled() { return getBoolForKey("ad_auto_cache_disabled"); }

int FirebaseConfig::getUserRateStartLevel() {
    return getPositive("rate_start_level", kInviteRateStartLevel,
                       {&FirebaseCfgCache::getRateStartLevel, &FirebaseCfgCache::setRateStartLevel});
}

int FirebaseConfig::getUserRateLevelStep() {
    return getPositive("rate_level_distance", kInviteRateLevelStep,
                       {&FirebaseCfgCache::getRateLevelStep, &FirebaseCfgCache::setRateLevelStep});
}

int FirebaseConfig::getUserRateTotalCount() {
    return getPositive("rate_max_num", kInviteRateTotalCount,
                       {&FirebaseCfgCache::getRateTotalCount, &FirebaseCfgCache::setRateTotalCount});
}

int FirebaseConfig::getVideoAdFreeLivesNum() {
    return getPositive("video_ad_free_lives", kMaxTimesForVideoLivesPerDay,
                       {&FirebaseCfgCache::getVideoAdFreeLives, &FirebaseCfgCache::setVideoAdFreeLives});
}

int FirebaseConfig::getVideoAdStoreJewelNum() {
    return getPositive("video_ad_store_coin", kMaxTimesForVideoJewelsPerDay,
                       {&FirebaseCfgCache::getVideoAdStoreJewel, &FirebaseCfgCache::setVideoAdStoreJewel});
}

int FirebaseConfig::getVideoAdFreeBoosterNum() {
    return getPositive("video_ad_free_booster", kMaxTimesForVideoPreBoosterPerDay,
                       {&FirebaseCfgCache::getVideoAdFreeBooster, &FirebaseCfgCache::setVideoAdFreeBooster});
}

int FirebaseConfig::getVideoAdFreeBoosterNumTC() {
    return getPositive("video_ad_free_booster_tc", kMaxTimesForVideoPreBoosterPerDayTC,
                       {&FirebaseCfgCache::getVideoAdFreeBoosterTC, &FirebaseCfgCache::setVideoAdFreeBoosterTC});
}

int FirebaseConfig::getVideoAdPlayOnNum() {
    return getPositive("video_ad_play_on", kMaxTimesForVideoPlayOnPerDay,
                       {&FirebaseCfgCache::getVideoAdPlayOn, &FirebaseCfgCache::setVideoAdPlayOn});
}

int FirebaseConfig::getVideoAdPlayOnNumTC() {
    return getPositive("video_ad_play_on_tc", kMaxTimesForVideoPlayOnPerDayTC,
                       {&FirebaseCfgCache::getVideoAdPlayOnTC, &FirebaseCfgCache::setVideoAdPlayOnTC});
}

int FirebaseConfig::getVideoAdRouletteNum() {
    return getPositive("video_ad_lucky_spin", kMaxTimesForRoulettePerDay,
                       {&FirebaseCfgCache::getVideoAdRoulette, &FirebaseCfgCache::setVideoAdRoulette});
}

int FirebaseConfig::getVideoAdLevelCompletedNum() {
    return getPositive("video_ad_level_completed", kMaxTimesForVideoLevelCompletedPerDay,
                       {&FirebaseCfgCache::getVideoAdLevelCompleted, &FirebaseCfgCache::setVideoAdLevelCompleted});
}

int FirebaseConfig::getVideoAdFreeScrewBatteryNum() {
    return getPositive("video_ad_free_battery", kMaxTimesForVideoScrewBatteryPerDay,
                       {&FirebaseCfgCache::getVideoAdFreeScrewBattery, &FirebaseCfgCache::setVideoAdFreeScrewBattery});
}

int FirebaseConfig::getVideoAdStoreJewelCoolTime() {
    return getPositive("video_ad_store_coin_cool_time", kCoolTimeForVideoJewels,
                       {&FirebaseCfgCache::getVideoAdStoreJewelCoolTime,
                        &FirebaseCfgCache::setVideoAdStoreJewelCoolTime});
}

int FirebaseConfig::getVideoAdRouletteCoolTime() {
    return getPositive("video_ad_lucky_spin_cool_time", kCoolTimeForRoulette,
                       {&FirebaseCfgCache::getVideoAdRouletteCoolTime, &FirebaseCfgCache::setVideoAdRouletteCoolTime});
}

int FirebaseConfig::getABTestDailyBonus() { return m_didUpdate ? getIntForKey("ab_test_daily_bonus") : 1; }
bool FirebaseConfig::isRaceChallengeEnbale() { return !m_didUpdate || getBoolForKey("race_challenge_enable"); }
int FirebaseConfig::getRaceChallengeCDMinutes() { return m_didUpdate ? getIntForKey("race_challenge_cd") : 0; }

int FirebaseConfig::getRaceChallengeDurationHours() {
    return m_didUpdate ? getIntForKey("race_challenge_duration") : 0;
}

bool FirebaseConfig::isLimitedPurchase() {
    if (!m_didUpdate) return false;
    if (!cache()->getIsCfgCachedForLimitedPurchase()) {
        cache()->setIsLimitedPurchase(getBoolForKey("is_limited_purchase"));
        cache()->setIsCfgCachedForLimitedPurchase(true);
    }
    return cache()->getIsLimitedPurchase();
}

bool FirebaseConfig::isHighValueUser() {
    if (!m_didUpdate) return false;
    if (!cache()->getIsCfgCachedForHighValueUser()) {
        cache()->setIsHighValueUser(getBoolForKey("is_high_value_user"));
        cache()->setIsCfgCachedForHighValueUser(true);
    }
    return cache()->getIsHighValueUser();
}

// Three numbers for low, medium and high levels

// Sorts the numbers of the key and replaces missing ones by the largest: "200,30" gives 30, 200, 200. False when the
// key has no value.
static bool readTriple(const std::string& key, int& low, int& medium, int& high) {
    const auto pieces = LMString::componentsSeparatedByStringV(FirebaseConfig::getStringForKey(key), ",", false);
    if (pieces.empty()) return false;

    std::vector<int> numbers;
    for (size_t i = 0; i < std::min<size_t>(pieces.size(), 3); ++i) numbers.push_back(LMString::intValue(pieces[i]));
    std::sort(numbers.begin(), numbers.end());
    const int highest = numbers.back();
    numbers.resize(3, highest);
    low = numbers[0], medium = numbers[1], high = numbers[2];
    return true;
}

void FirebaseConfig::getTriple(const char* key, const TripleCache& cached, int least, int& low, int& medium,
                               int& high) {
    auto* known = cache();
    const std::array before = {(known->*cached[0].get)(), (known->*cached[1].get)(), (known->*cached[2].get)()};
    if (*std::min_element(before.begin(), before.end()) >= least) {
        low = before[0], medium = before[1], high = before[2];
        return;
    }
    if (!m_didUpdate || !readTriple(key, low, medium, high)) return;
    (known->*cached[0].set)(low);
    (known->*cached[1].set)(medium);
    (known->*cached[2].set)(high);
}

void FirebaseConfig::getInterstitialAdLevels(int& low, int& medium, int& high) {
    using Cache = FirebaseCfgCache;
    low = kInterstitialADBeginCountLevel;
    medium = kInterstitialADBeginCountLevel2;
    high = kInterstitialADBeginCountLevel3;
    getTriple("interstitial_ad_levels",
              {{{&Cache::getInterstitialAdLowLevel, &Cache::setInterstitialAdLowLevel},
                {&Cache::getInterstitialAdMediumLevel, &Cache::setInterstitialAdMediumLevel},
                {&Cache::getInterstitialAdHighLevel, &Cache::setInterstitialAdHighLevel}}},
              0, low, medium, high);
}

void FirebaseConfig::getInterstitialAdWinValue(int& low, int& medium, int& high) {
    using Cache = FirebaseCfgCache;
    low = kInterstitialADWinAdd1;
    medium = kInterstitialADWinAdd2;
    high = kInterstitialADWinAdd3;
    getTriple("interstitial_ad_win_value",
              {{{&Cache::getInterstitialAdLowWin, &Cache::setInterstitialAdLowWin},
                {&Cache::getInterstitialAdMediumWin, &Cache::setInterstitialAdMediumWin},
                {&Cache::getInterstitialAdHighWin, &Cache::setInterstitialAdHighWin}}},
              1, low, medium, high);
}

void FirebaseConfig::getInterstitialAdFailValue(int& low, int& medium, int& high) {
    using Cache = FirebaseCfgCache;
    low = kInterstitialADFailAdd1;
    medium = kInterstitialADFailAdd2;
    high = kInterstitialADFailAdd3;
    getTriple("interstitial_ad_fail_value",
              {{{&Cache::getInterstitialAdLowFail, &Cache::setInterstitialAdLowFail},
                {&Cache::getInterstitialAdMediumFail, &Cache::setInterstitialAdMediumFail},
                {&Cache::getInterstitialAdHighFail, &Cache::setInterstitialAdHighFail}}},
              1, low, medium, high);
}

// Versions

std::string FirebaseConfig::getLatestVersionStr() {
    if (auto* known = cache()->getCfgLatestVersion()) return known->getString();
    const std::string latest = getStringForKey("latest_client_version");
    if (!latest.empty()) cache()->setCfgLatestVersion(LMString::create(latest));
    return latest;
}

LMVersion* FirebaseConfig::getLatestVersion() {
    const std::string latest = getLatestVersionStr();
    return latest.empty() ? nullptr : LMVersion::create(latest);
}

bool FirebaseConfig::isNewVersionAvailable(bool majorOrMinorOnly) {
    auto* latest = getLatestVersion();
    auto* running = DataManager::sharedAppInfo()->currentAppVersion();
    if (!latest || !running) return false;
    return majorOrMinorOnly ? UpdateData::isNewFeatureVersion(*running, *latest) : latest->isHigherThan(running);
}

bool FirebaseConfig::isSameFeatureVersion(const LMVersion& a, const LMVersion& b) {
    return a.getVersionCode1() == b.getVersionCode1() && a.getVersionCode2() == b.getVersionCode2();
}

bool FirebaseConfig::getTCEndDate(bool forJoinedVersion, LMVersion* version, double& date) {
    if (!version || !m_didUpdate) return false;
    auto* known = cache();
    if (forJoinedVersion) {
        known->setIsTCUpdatedForJoinedVersion(false);
    } else {
        known->setIsTCUpdatedForCurrentVersion(false);
    }

    if (!known->getTCCfgVersion()) {
        // The text is an app version and the date for it, such as "1.3,2024-12-6".
        const auto pieces = LMString::componentsSeparatedByStringV(getStringForKey("tc_end_date"), ",", false);
        double end = 0;
        const bool valid = pieces.size() >= 2 && DateUtil::parseUTCDate(pieces[1], end)
            && isSameFeatureVersion(LMVersion(pieces[0]), *version);
        known->setTCCfgVersion(valid ? LMVersion::create(pieces[0]) : LMVersion::create(0, 0, 0, 0));
        known->setTCEndDate(valid ? end : 0);
    }
    if (known->getTCEndDate() <= 0 || !isSameFeatureVersion(*known->getTCCfgVersion(), *version)) return false;
    date = known->getTCEndDate();
    return true;
}

bool FirebaseConfig::isTCNeedUpdateForJoinedVersion() {
    return m_didUpdate && cache()->getIsTCUpdatedForJoinedVersion();
}

bool FirebaseConfig::isTCNeedUpdateForCurrentVersion() {
    return m_didUpdate && cache()->getIsTCUpdatedForCurrentVersion();
}
