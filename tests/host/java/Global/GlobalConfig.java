package Global;

class GlobalConfig {
    static native int jniGameTarget();
    static native String jniUmengKey();
    static native String jniTAAppID();
    static native String jniTAServerUrl();
    static native String jniAdmobAppID();
    static native String jniAdmobInterstitialID();
    static native String jniAdmobVideoID();
    static native String jniAdmobVideoIDHigh();
    static native String jniAdmobVideoIDExtra();
    static native String jniAdmobBannerID();
    static native String jniAdIronSourceAppKey();
}
