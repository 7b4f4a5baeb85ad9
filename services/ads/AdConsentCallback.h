#pragma once

#include "services/ads/AdTypes.h"

// These events carry no object.
inline constexpr const char* kAdConsentCallbackEventUMPDidCache = "kAdConsentCallbackEventUMPDidCache";
inline constexpr const char* kAdConsentCallbackEventUMPUpdateAlertDidCache =
    "kAdConsentCallbackEventUMPUpdateAlertDidCache";
inline constexpr const char* kAdConsentCallbackEventUMPShowFailed = "kAdConsentCallbackEventUMPShowFailed";
inline constexpr const char* kAdConsentCallbackEventUMPDidObtain = "kAdConsentCallbackEventUMPDidObtain";
inline constexpr const char* kAdConsentCallbackEventATTDidObtain = "kAdConsentCallbackEventATTDidObtain";

// Receives the Java side's calls about the consent to ads, saves the answer in `AppInfo` and posts the events.
class AdConsentCallback {
public:
    static void adConsentUMPDidCache();
    static void adConsentUMPUpdateAlertDidCache();
    static void adConsentUMPShowFailed();
    static void adConsentUMPDidObtain(UMPStatus status);
    static void adConsentATTDidObtain();                // never called on this platform
};
