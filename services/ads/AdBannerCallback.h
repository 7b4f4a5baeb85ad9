#pragma once

// These events carry no object.
inline constexpr const char* kAdBannerCallbackEventWillDisplay = "kAdBannerCallbackEventWillDisplay";
inline constexpr const char* kAdBannerCallbackEventWillDismiss = "kAdBannerCallbackEventWillDismiss";

// What the Java side tells about the banner, handed on as events.
class AdBannerCallback {
public:
    static void adBannerDidGetHeight(float pixels);
    static void adBannerWillDisplay();
    static void adBannerWillDismiss();
};
