#pragma once

#include "services/ads/AdTypes.h"

// The ads of the game: chooses a network once, sends no requests to one that makes the app stop responding for this
// player, and hands everything else to the Java side. `flag` has a meaning only there; screens pass true.
class AdManager {
public:
    static void init();                             // works only once in a run, even if it starts no network
    static bool isInited() { return m_isInited; }
    static void reset();                            // back to the state at the start of the process; for tests

    static void prepareInterstitial();
    static bool showInterstitial(bool flag);        // false: nothing was shown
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
    // Both give the `rate` to start the network with. False: start no ads.
    static bool chooseNetwork(AdUserANRRate& rate);
    static bool avoidNetwork(AdUserANRRate& rate);

    static bool m_isInited;
    static AdMediation m_initMediation;             // the network in use
};
