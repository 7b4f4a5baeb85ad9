#pragma once

#include "services/ads/AdTypes.h"

// These events carry the network's code, an `LMNumber`. Only a failed load (DidCacheFailed) carries no object.
inline constexpr const char* kAdVideoCallbackEventCompleted = "kAdVideoCallbackEventCompleted";
inline constexpr const char* kAdVideoCallbackEventDidCache = "kAdVideoCallbackEventDidCache";
inline constexpr const char* kAdVideoCallbackEventDidCacheFailed = "kAdVideoCallbackEventDidCacheFailed";
inline constexpr const char* kAdVideoCallbackEventDidShow = "kAdVideoCallbackEventDidShow";
inline constexpr const char* kAdVideoCallbackEventDidShowFailed = "kAdVideoCallbackEventDidShowFailed";
inline constexpr const char* kAdVideoCallbackEventDidDismiss = "kAdVideoCallbackEventDidDismiss";

// Receives the Java side's calls about rewarded videos and posts the events.
class AdVideoCallback {
public:
    static void adVideoCompleted(AdVideoPlatform platform);
    static void adVideoDidCache(AdVideoPlatform platform);
    static void adVideoDidCacheFailed();
    static void adVideoDidShow(AdVideoPlatform platform);
    static void adVideoDidShowFailed(AdVideoPlatform platform);
    static void adVideoDidDismiss(AdVideoPlatform platform);
};
