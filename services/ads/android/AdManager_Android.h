#pragma once

#include <string>

#include "services/ads/AdTypes.h"

// The calls to the Java classes "Ads/AdManager" and "Ads/AdBanner", one function for each method.
class AdManager_Android {
public:
    static void init(AdMediation mediation, AdUserANRRate rate, AdMediationFill fill, bool consentDisabled,
                     bool autoCacheDisabled, bool bannerEnabled);
    static bool isSupportAdmobMediation();
    static void forceAllAdsIncludeConsent(bool force);
    static bool isSupportUMPConsent();
    static bool isUMPConsentRequiredAndReady();
    static void showUMPConsentAlert();
    static bool isUMPConsentObtainedAndAccepted();
    static bool isUMPConsentObtainedAndRejected();
    static bool isUMPConsentRejectedAndReadyAgain();
    static bool isUMPConsentOptionsRequired();
    static void showUMPConsentOptionsAlert();
    static void prepareInterstitial(bool muted);
    static bool showInterstitial(bool muted, bool flag);
    static bool isAdVideoCached(bool flag);
    static bool isLoadingAdVideo();
    static void prepareAdVideo(bool muted);
    static bool showAdVideo(bool muted, bool flag);
    static bool isAdDisabled();

    // For debugging.
    static void enableConsentTestAndAddTestDevice(const std::string& deviceID);
    static void enableConsentTestClearConsentInfo();
    static void showIronSourceTestSuite();

    static void showBanner();
    static void dismissBanner();
    static bool isBannerDisplaying();
};
