#include "desktop/host/DesktopHost.h"
#include "services/ads/AdBannerCallback.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdInterstitialCallback.h"
#include "services/ads/AdVideoCallback.h"

using namespace engine;

static constexpr double kLoadSeconds = 1;
static constexpr double kVideoSeconds = 2;
static constexpr double kInterstitialSeconds = 1;
static constexpr float kBannerPixels = 100;
static constexpr const char* kAds = "Ads/AdManager";

void DesktopHost::answerForAds() {
    answer(kAds, "staticInit", [this](int mediation, int, int, bool, bool autoCacheDisabled, bool) {
        network = mediation;
        keepsVideoReady = !autoCacheDisabled;
        if (keepsVideoReady) loadVideo();
        if (settings.asksForConsent) later(kLoadSeconds, AdConsentCallback::adConsentUMPDidCache);
    });
    answer(kAds, "staticIsSupportAdmobMediation", [] { return true; });
    answer(kAds, "isAdDisable", [] { return false; });

    answer(kAds, "staticPrepareAdVideo", [this](bool) { loadVideo(); });
    answer(kAds, "staticIsLoadingAdVideo", [this] { return video == Ad::Loading; });
    answer(kAds, "staticIsAdVideoCached", [this](bool) { return video == Ad::Ready; });
    answer(kAds, "staticShowAdVideo", [this](bool, bool) { return showVideo(); });
    answer(kAds, "staticPrepareInterstitial", [this](bool) { loadInterstitial(); });
    answer(kAds, "staticShowInterstitial", [this](bool, bool) { return showInterstitial(); });
    answer(kAds, "staticShowIronSourceTestSuite", [] {});

    static constexpr const char* kBanner = "Ads/AdBanner";
    answer(kBanner, "staticIsBannerDisplaying", [this] { return bannerShown; });
    answer(kBanner, "staticShowBanner", [this] {
        bannerShown = true;
        AdBannerCallback::adBannerDidGetHeight(kBannerPixels);
        AdBannerCallback::adBannerWillDisplay();
    });
    answer(kBanner, "staticDismissBanner", [this] {
        bannerShown = false;
        AdBannerCallback::adBannerWillDismiss();
    });
}

void DesktopHost::loadVideo() {
    if (video != Ad::None) return;
    video = Ad::Loading;
    later(kLoadSeconds, [this] {
        video = settings.hasVideos ? Ad::Ready : Ad::None;
        if (settings.hasVideos) AdVideoCallback::adVideoDidCache(AdVideoPlatform(network));
        else AdVideoCallback::adVideoDidCacheFailed();
    });
}

bool DesktopHost::showVideo() {
    if (video != Ad::Ready) return false;
    video = Ad::None;
    const auto platform = AdVideoPlatform(network);
    later(0, [=] { AdVideoCallback::adVideoDidShow(platform); });
    later(kVideoSeconds, [=, this] {
        if (settings.watchesVideos) {
            if (listener) listener("watched");
            AdVideoCallback::adVideoCompleted(platform);
        }
        AdVideoCallback::adVideoDidDismiss(platform);
        if (keepsVideoReady) loadVideo();
    });
    return true;
}

void DesktopHost::loadInterstitial() {
    if (interstitial != Ad::None) return;
    interstitial = Ad::Loading;
    later(kLoadSeconds, [this] {
        interstitial = Ad::Ready;
        AdInterstitialCallback::adInterstitialDidCache(AdInterstitialPlatform(network));
    });
}

bool DesktopHost::showInterstitial() {
    if (interstitial != Ad::Ready) return false;
    interstitial = Ad::None;
    const auto platform = AdInterstitialPlatform(network);
    later(0, [=] { AdInterstitialCallback::adInterstitialDidShow(platform); });
    later(kInterstitialSeconds, [=] { AdInterstitialCallback::adInterstitialDidDismiss(platform); });
    return true;
}

void DesktopHost::answerForConsent() {
    answer(kAds, "staticIsSupportAdConsent", [] { return true; });
    answer(kAds, "staticIsConsentRequiredAndReady", [this] {
        return settings.asksForConsent && consent == Consent::Open;
    });
    answer(kAds, "staticIsConsentObtainedAndAccepted", [this] { return consent == Consent::Accepted; });
    answer(kAds, "staticIsConsentObtainedAndRejected", [this] { return consent == Consent::Rejected; });
    answer(kAds, "staticIsConsentRejectedAndReadyAgain", [this] { return consent == Consent::Rejected; });
    answer(kAds, "staticIsConsentOptionsRequired", [this] { return settings.asksForConsent; });
    answer(kAds, "staticShowConsentAlert", [this] { decideOnConsent(Consent::Accepted); });
    answer(kAds, "staticShowConsentOptionsAlert", [this] {
        decideOnConsent(consent == Consent::Accepted ? Consent::Rejected : Consent::Accepted);
    });
    answer(kAds, "staticForceAllAdsIncludeConsent", [](bool) {});
    answer(kAds, "staticEnableConsentTestAndAddTestDevice", [](std::string) {});
    answer(kAds, "staticEnableConsentTestClearConsentInfo", [this] { consent = Consent::Open; });
}

void DesktopHost::decideOnConsent(Consent decision) {
    later(0, [=, this] {
        consent = decision;
        AdConsentCallback::adConsentUMPDidObtain(UMPStatus(decision));
    });
}
