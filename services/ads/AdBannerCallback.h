#pragma once

// These events carry no object.
inline constexpr const char* kAdBannerCallbackEventWillDisplay = "kAdBannerCallbackEventWillDisplay";
inline constexpr const char* kAdBannerCallbackEventWillDismiss = "kAdBannerCallbackEventWillDismiss";

// Receives the Java side's calls about the banner and posts the events.
class AdBannerCallback {
public:
    static void adBannerDidGetHeight(float pixels);
    static void adBannerWillDisplay();
    static void adBannerWillDismiss();
};
