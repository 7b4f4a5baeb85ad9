#pragma once

#include "services/ads/AdTypes.h"

// These events carry the network's code, an `LMNumber`.
inline constexpr const char* kAdInterstitialCallbackEventDidCache = "kAdInterstitialCallbackEventDidCache";
inline constexpr const char* kAdInterstitialCallbackEventDidShow = "kAdInterstitialCallbackEventDidShow";
inline constexpr const char* kAdInterstitialCallbackEventDidDismiss = "kAdInterstitialCallbackEventDidDismiss";

// Receives the Java side's calls about interstitial ads and posts the events.
class AdInterstitialCallback {
public:
    static void adInterstitialDidCache(AdInterstitialPlatform platform);
    static void adInterstitialDidShow(AdInterstitialPlatform platform);
    static void adInterstitialDidDismiss(AdInterstitialPlatform platform);
};
