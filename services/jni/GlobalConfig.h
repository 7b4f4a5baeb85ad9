#pragma once

// The identifiers with which the Java host starts its ad networks and analytics: settings of the build, read by Java
// through exported getters. These stand for none of the services' real accounts. Never log them.

inline constexpr int kGameTarget = 2;
inline constexpr const char* kUmengKey = "";

inline constexpr const char* kTAAppID = "00000000000000000000000000000000";
inline constexpr const char* kTAServerUrl = "https://analytics.invalid";

inline constexpr const char* kAdmobAppID = "ca-app-pub-0000000000000000~0000000000";
inline constexpr const char* kAdmobInterstitialID = "ca-app-pub-0000000000000000/0000000001";
inline constexpr const char* kAdmobVideoID = "ca-app-pub-0000000000000000/0000000002";
inline constexpr const char* kAdmobVideoIDHigh = "ca-app-pub-0000000000000000/0000000003";
inline constexpr const char* kAdmobVideoIDExtra = "ca-app-pub-0000000000000000/0000000004";
inline constexpr const char* kAdmobBannerID = "";           // no banner

inline constexpr const char* kAdIronSourceAppKey = "000000000";
