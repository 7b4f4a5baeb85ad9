#include "services/ads/AdManager.h"

#include "engine/base/Clock.h"
#include "services/ads/AdBanner.h"
#include "services/ads/android/AdManager_Android.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"

using namespace engine;

// What to do with a network that makes the app stop responding for this player. Remote configuration decides.
enum ANRPolicy { kSwitchAndCoolDown = 0, kNeverBlock = 1, kUseIronSource = 2, kStartNoAds = 3 };

bool AdManager::m_isInited = false;
AdMediation AdManager::m_initMediation = AdMediation(0);

static AdUserANRRate getRate(AdMediation network) {
    auto* info = DataManager::sharedAppInfo();
    return network == kAdMediationIronSource ? info->getUserANRRateIronSource() : info->getUserANRRate();
}

// Whether the rate was too high so recently that the network must not be tried again yet.
static bool isCoolingDown(AdMediation network) {
    if (getRate(network) != kAdUserANRRateTooHigh) return false;
    auto* info = DataManager::sharedAppInfo();
    const double detected = network == kAdMediationIronSource ? info->getUserANRDetectedTimeIronSource()
                                                              : info->getUserANRDetectedTime();
    return Clock::now() - detected < FirebaseConfig::getAdANRUserCoolTimeHours() * 3600.0;
}

static bool isMuted() { return !DataManager::sharedAppSettings()->getIsBackgroundSoundOn(); }
static bool isAdRemoved() { return DataManager::sharedAppInfo()->isAdRemoved(); }

void AdManager::init() {
    if (m_isInited) return;
    m_isInited = true;

    AdUserANRRate rate;
    if (!chooseNetwork(rate)) return;
    AdManager_Android::init(m_initMediation, rate, AdMediationFill(FirebaseConfig::getAdMediationFill()),
                            FirebaseConfig::isAdConsentDisabled(), FirebaseConfig::isAdAutoCacheDisabled(),
                            AdBanner::isBannerEnabled());
}

void AdManager::reset() {
    m_isInited = false;
    m_initMediation = AdMediation(0);
}

bool AdManager::chooseNetwork(AdUserANRRate& rate) {
    m_initMediation = AdMediation(FirebaseConfig::getAdMediation());
    if (!FirebaseConfig::isAdConsentDisabled() && !isSupportUMPConsent()) m_initMediation = kAdMediationIronSource;

    rate = getRate(m_initMediation);
    if (rate == kAdUserANRRateTooHigh && !applyANRPolicy(rate)) return false;

    if (m_initMediation == kAdMediationAdMob && !isSupportAdmobMediation()) {
        m_initMediation = kAdMediationIronSource;
        if (isCoolingDown(m_initMediation)) return false;
    }
    return true;
}

bool AdManager::applyANRPolicy(AdUserANRRate& rate) {
    switch (FirebaseConfig::getAdMediationANR()) {
        case kStartNoAds: return false;
        case kUseIronSource:
            m_initMediation = kAdMediationIronSource;
            break;
        case kSwitchAndCoolDown: {
            if (!isCoolingDown(m_initMediation)) break;
            const bool fromAdMob = m_initMediation == kAdMediationAdMob;
            const AdMediation other = fromAdMob ? kAdMediationIronSource : kAdMediationAdMob;
            if (isCoolingDown(other)) return false;
            m_initMediation = other;
            break;
        }
        default: break;
    }
    rate = getRate(m_initMediation);
    return true;
}

bool AdManager::isAdDisabledForANR() {
    if (m_initMediation != kAdMediationAdMob && m_initMediation != kAdMediationIronSource) return false;
    return getRate(m_initMediation) == kAdUserANRRateTooHigh && FirebaseConfig::getAdMediationANR() != kNeverBlock;
}

// Requests

void AdManager::prepareInterstitial() {
    if (isAdRemoved()) return;
    init();
    if (!isAdDisabledForANR()) AdManager_Android::prepareInterstitial(isMuted());
}

bool AdManager::showInterstitial(bool flag) {
    if (isAdRemoved()) return false;
    init();
    return !isAdDisabledForANR() && AdManager_Android::showInterstitial(isMuted(), flag);
}

void AdManager::prepareAdVideo() {
    init();
    if (!isAdDisabledForANR()) AdManager_Android::prepareAdVideo(isMuted());
}

bool AdManager::showAdVideo(bool flag) {
    init();
    return !isAdDisabledForANR() && AdManager_Android::showAdVideo(isMuted(), flag);
}

bool AdManager::isAdVideoCached(bool flag) { return !isAdDisabledForANR() && AdManager_Android::isAdVideoCached(flag); }
bool AdManager::isLoadingAdVideo() { return !isAdDisabledForANR() && AdManager_Android::isLoadingAdVideo(); }
bool AdManager::isAdDisabled() { return isAdDisabledForANR() || AdManager_Android::isAdDisabled(); }

// What the host measures

static void saveWhenBlocked(AdUserANRRate rate) {
    if (rate == kAdUserANRRateTooHigh) DataManager::saveDataManager();      // the app may be about to be closed
}

void AdManager::adANRRateDetected(AdUserANRRate rate) {
    DataManager::sharedAppInfo()->detectedUserANRRate(rate);
    saveWhenBlocked(rate);
}

void AdManager::adANRRateDetectedIronSource(AdUserANRRate rate) {
    DataManager::sharedAppInfo()->detectedUserANRRateIronSource(rate);
    saveWhenBlocked(rate);
}

// Consent

bool AdManager::isSupportAdmobMediation() { return AdManager_Android::isSupportAdmobMediation(); }
bool AdManager::isSupportUMPConsent() { return AdManager_Android::isSupportUMPConsent(); }
bool AdManager::isUMPConsentRequiredAndReady() { return AdManager_Android::isUMPConsentRequiredAndReady(); }
bool AdManager::isUMPConsentObtainedAndAccepted() { return AdManager_Android::isUMPConsentObtainedAndAccepted(); }
bool AdManager::isUMPConsentObtainedAndRejected() { return AdManager_Android::isUMPConsentObtainedAndRejected(); }
bool AdManager::isUMPConsentRejectedAndReadyAgain() { return AdManager_Android::isUMPConsentRejectedAndReadyAgain(); }
bool AdManager::isUMPConsentOptionsRequired() { return AdManager_Android::isUMPConsentOptionsRequired(); }
void AdManager::showUMPConsentAlert() { AdManager_Android::showUMPConsentAlert(); }
void AdManager::showUMPConsentOptionsAlert() { AdManager_Android::showUMPConsentOptionsAlert(); }
void AdManager::forceAllAdsIncludeConsent(bool force) { AdManager_Android::forceAllAdsIncludeConsent(force); }

bool AdManager::isOnlyATTConsentRequired() { return false; }
bool AdManager::isATTConsentRequired() { return false; }
bool AdManager::isATTConsentRequiredAndMainSceneReady() { return false; }
bool AdManager::showATTConsentAlert(ATTDisplayScene, ATTPreScene) { return false; }
