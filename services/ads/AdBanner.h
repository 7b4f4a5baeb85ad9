#pragma once

// The banner at the edge of the screen. A build without a banner unit never shows one.
class AdBanner {
public:
    static void init();
    static bool isBannerEnabled();
    static void showBanner();
    static void dismissBanner();
    static bool isBannerDisplaying();
    static float getAdHeight();                     // design units; 0 while none is displayed
    static void setAdHeightInternal(float height);

private:
    static bool m_isInited;
    static bool m_isBannerEnabled;
    static float m_bannerAdHeight;                  // what the host last reported, in design units
};
