package Ads;

import Host.Calls;

class AdBanner {
    static void staticShowBanner() { Calls.text(); }
    static void staticDismissBanner() { Calls.text(); }
    static boolean staticIsBannerDisplaying() { return Calls.flag(); }

    static native void jniAdBannerWillDisplay(float height);
    static native void jniAdBannerWillDismiss();
}
