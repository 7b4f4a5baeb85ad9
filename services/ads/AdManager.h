#pragma once

#include "services/ads/AdTypes.h"

// Shows the game's ads: chooses a network once, sends it no requests if it makes the app stop responding (ANR) for
// this player, and passes all other calls to the Java side. Only Java uses `flag`; screens pass true.
class AdManager {
public:
    static void init();                             // works only once in a run, even if it starts no network
    static bool isInited() { return m_isInited; }
    static void reset();                            // back to the state at the start of the process; for tests

    static void prepareInterstitial();
    static bool showInterstitial(bool flag);        // returns false when nothing was shown
    static void prepareAdVideo();
    static bool showAdVideo(bool flag);
    static bool isAdVideoCached(bool flag);
    static bool isLoadingAdVideo();
    static bool isAdDisabled();
    static bool isAdDisabledForANR();               // the network in use is blocked for this player

    static void adANRRateDetected(AdUserANRRate rate);
    static void adANRRateDetectedIronSource(AdUserANRRate rate);

    static bool isSupportAdmobMediation();
    static bool isSupportUMPConsent();
    static bool isUMPConsentRequiredAndReady();
    static bool isUMPConsentObtainedAndAccepted();
    static bool isUMPConsentObtainedAndRejected();
    static bool isUMPConsentRejectedAndReadyAgain();
    static bool isUMPConsentOptionsRequired();
    static void showUMPConsentAlert();
    static void showUMPConsentOptionsAlert();
    static void forceAllAdsIncludeConsent(bool force);

    // The tracking permission of another platform: never asked for here.
    static bool isOnlyATTConsentRequired();
    static bool isATTConsentRequired();
    static bool isATTConsentRequiredAndMainSceneReady();
    static bool showATTConsentAlert(ATTDisplayScene scene, ATTPreScene preScene);

private:
    // Both choose the network and set `rate` to its ANR rate. (If IronSource replaces an AdMob that isn't supported,
    // `rate` stays AdMob's.) They return false when no ads may be started.
    static bool chooseNetwork(AdUserANRRate& rate);
    static bool applyANRPolicy(AdUserANRRate& rate);

    static bool m_isInited;
    static AdMediation m_initMediation;             // the network in use
};
