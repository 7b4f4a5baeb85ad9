#pragma once

// The identifiers with which the Java host starts its ad networks and analytics, read by Java through exported getters.
// A build names its own with compiler definitions, as in BuildSettings.h; those below are placeholders. Never log them.

#ifndef GAME_TA_APP_ID
#define GAME_TA_APP_ID "00000000000000000000000000000000"
#endif
#ifndef GAME_TA_SERVER_URL
#define GAME_TA_SERVER_URL "https://analytics.invalid"
#endif
#ifndef GAME_ADMOB_APP_ID
#define GAME_ADMOB_APP_ID "ca-app-pub-0000000000000000~0000000000"
#endif
#ifndef GAME_ADMOB_INTERSTITIAL_ID
#define GAME_ADMOB_INTERSTITIAL_ID "ca-app-pub-0000000000000000/0000000001"
#endif
#ifndef GAME_ADMOB_VIDEO_ID
#define GAME_ADMOB_VIDEO_ID "ca-app-pub-0000000000000000/0000000002"
#endif
#ifndef GAME_ADMOB_VIDEO_ID_HIGH
#define GAME_ADMOB_VIDEO_ID_HIGH "ca-app-pub-0000000000000000/0000000003"
#endif
#ifndef GAME_ADMOB_VIDEO_ID_EXTRA
#define GAME_ADMOB_VIDEO_ID_EXTRA "ca-app-pub-0000000000000000/0000000004"
#endif
#ifndef GAME_IRONSOURCE_APP_KEY
#define GAME_IRONSOURCE_APP_KEY "000000000"
#endif

inline constexpr int kGameTarget = 2;
inline constexpr const char* kUmengKey = "";

inline constexpr const char* kTAAppID = GAME_TA_APP_ID;
inline constexpr const char* kTAServerUrl = GAME_TA_SERVER_URL;

inline constexpr const char* kAdmobAppID = GAME_ADMOB_APP_ID;
inline constexpr const char* kAdmobInterstitialID = GAME_ADMOB_INTERSTITIAL_ID;
inline constexpr const char* kAdmobVideoID = GAME_ADMOB_VIDEO_ID;
inline constexpr const char* kAdmobVideoIDHigh = GAME_ADMOB_VIDEO_ID_HIGH;
inline constexpr const char* kAdmobVideoIDExtra = GAME_ADMOB_VIDEO_ID_EXTRA;
inline constexpr const char* kAdmobBannerID = "";           // no banner

inline constexpr const char* kAdIronSourceAppKey = GAME_IRONSOURCE_APP_KEY;
