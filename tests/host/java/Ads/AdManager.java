package Ads;

import Host.Calls;

class AdManager {
    static void staticInit(int mediation, int rate, int fill, boolean consentDisabled, boolean autoCacheDisabled,
                           boolean bannerEnabled) {
        Calls.text(mediation, rate, fill, consentDisabled, autoCacheDisabled, bannerEnabled);
    }

    static boolean staticIsSupportAdmobMediation() { return Calls.flag(); }
    static boolean isAdDisable() { return Calls.flag(); }

    static void staticPrepareInterstitial(boolean muted) { Calls.text(muted); }
    static boolean staticShowInterstitial(boolean muted, boolean flag) { return Calls.flag(muted, flag); }
    static void staticPrepareAdVideo(boolean muted) { Calls.text(muted); }
    static boolean staticShowAdVideo(boolean muted, boolean flag) { return Calls.flag(muted, flag); }
    static boolean staticIsAdVideoCached(boolean flag) { return Calls.flag(flag); }
    static boolean staticIsLoadingAdVideo() { return Calls.flag(); }
    static void staticShowIronSourceTestSuite() { Calls.text(); }

    static boolean staticIsSupportAdConsent() { return Calls.flag(); }
    static boolean staticIsConsentRequiredAndReady() { return Calls.flag(); }
    static boolean staticIsConsentObtainedAndAccepted() { return Calls.flag(); }
    static boolean staticIsConsentObtainedAndRejected() { return Calls.flag(); }
    static boolean staticIsConsentRejectedAndReadyAgain() { return Calls.flag(); }
    static boolean staticIsConsentOptionsRequired() { return Calls.flag(); }
    static void staticShowConsentAlert() { Calls.text(); }
    static void staticShowConsentOptionsAlert() { Calls.text(); }
    static void staticForceAllAdsIncludeConsent(boolean force) { Calls.text(force); }
    static void staticEnableConsentTestAndAddTestDevice(String device) { Calls.text(device); }
    static void staticEnableConsentTestClearConsentInfo() { Calls.text(); }

    static native void jniAdVideoCompleted(int network);
    static native void jniAdVideoDidCache(int network);
    static native void jniAdVideoDidCacheFailed();
    static native void jniAdVideoDidShow(int network);
    static native void jniAdVideoDidShowFailed(int network);
    static native void jniAdVideoDidDismiss(int network);
    static native void jniAdInterstitialDidCache(int network);
    static native void jniAdInterstitialDidShow(int network);
    static native void jniAdInterstitialDidDismiss(int network);
    static native void jniAdANRRateDetected(int rate);
    static native void jniAdANRRateDetectedIronSource(int rate);
    static native void jniAdConsentDidCache();
    static native void jniAdConsentUMPUpdateAlertDidCache();
    static native void jniAdConsentDidObtain(int status);
    static native void jniAdConsentShowFailed();
}
