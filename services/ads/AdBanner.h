#pragma once

// The banner ad at the edge of the screen. A build with an empty `kAdmobBannerID` never shows one.
class AdBanner {
public:
    static void init();
    static bool isBannerEnabled();
    static void showBanner();
    static void dismissBanner();
    static bool isBannerDisplaying();
    static float getAdHeight();                     // of the part that covers the game, in design points; 0: no banner
    static void setAdHeightInternal(float height);

private:
    static bool m_isInited;
    static bool m_isBannerEnabled;
    static float m_bannerAdHeight;                  // kept while no banner is displayed
};
