#include "services/ads/android/AdManager_Android.h"

#include "engine/platform/JavaBridge.h"

using namespace engine;

static constexpr const char* kAds = "Ads/AdManager";
static constexpr const char* kBanner = "Ads/AdBanner";

static bool ask(const char* method) { return JavaBridge::call<bool>(kAds, method); }

void AdManager_Android::init(AdMediation mediation, AdUserANRRate rate, AdMediationFill fill, bool consentDisabled,
                             bool autoCacheDisabled, bool bannerEnabled) {
    JavaBridge::call(kAds, "staticInit", int(mediation), int(rate), int(fill), consentDisabled, autoCacheDisabled,
                     bannerEnabled);
}

bool AdManager_Android::isSupportAdmobMediation() { return ask("staticIsSupportAdmobMediation"); }
bool AdManager_Android::isSupportUMPConsent() { return ask("staticIsSupportAdConsent"); }
bool AdManager_Android::isUMPConsentRequiredAndReady() { return ask("staticIsConsentRequiredAndReady"); }
bool AdManager_Android::isUMPConsentObtainedAndAccepted() { return ask("staticIsConsentObtainedAndAccepted"); }
bool AdManager_Android::isUMPConsentObtainedAndRejected() { return ask("staticIsConsentObtainedAndRejected"); }
bool AdManager_Android::isUMPConsentRejectedAndReadyAgain() { return ask("staticIsConsentRejectedAndReadyAgain"); }
bool AdManager_Android::isUMPConsentOptionsRequired() { return ask("staticIsConsentOptionsRequired"); }
bool AdManager_Android::isLoadingAdVideo() { return ask("staticIsLoadingAdVideo"); }
bool AdManager_Android::isAdDisabled() { return ask("isAdDisable"); }

void AdManager_Android::showUMPConsentAlert() { JavaBridge::call(kAds, "staticShowConsentAlert"); }
void AdManager_Android::showUMPConsentOptionsAlert() { JavaBridge::call(kAds, "staticShowConsentOptionsAlert"); }

void AdManager_Android::forceAllAdsIncludeConsent(bool force) {
    JavaBridge::call(kAds, "staticForceAllAdsIncludeConsent", force);
}

void AdManager_Android::prepareInterstitial(bool muted) { JavaBridge::call(kAds, "staticPrepareInterstitial", muted); }
void AdManager_Android::prepareAdVideo(bool muted) { JavaBridge::call(kAds, "staticPrepareAdVideo", muted); }

bool AdManager_Android::showInterstitial(bool muted, bool flag) {
    return JavaBridge::call<bool>(kAds, "staticShowInterstitial", muted, flag);
}

bool AdManager_Android::showAdVideo(bool muted, bool flag) {
    return JavaBridge::call<bool>(kAds, "staticShowAdVideo", muted, flag);
}

bool AdManager_Android::isAdVideoCached(bool flag) {
    return JavaBridge::call<bool>(kAds, "staticIsAdVideoCached", flag);
}

void AdManager_Android::enableConsentTestAndAddTestDevice(const std::string& deviceID) {
    JavaBridge::call(kAds, "staticEnableConsentTestAndAddTestDevice", deviceID);
}

void AdManager_Android::enableConsentTestClearConsentInfo() {
    JavaBridge::call(kAds, "staticEnableConsentTestClearConsentInfo");
}

void AdManager_Android::showIronSourceTestSuite() { JavaBridge::call(kAds, "staticShowIronSourceTestSuite"); }

void AdManager_Android::showBanner() { JavaBridge::call(kBanner, "staticShowBanner"); }
void AdManager_Android::dismissBanner() { JavaBridge::call(kBanner, "staticDismissBanner"); }
bool AdManager_Android::isBannerDisplaying() { return JavaBridge::call<bool>(kBanner, "staticIsBannerDisplaying"); }
