#pragma once

// Sizes of the game's content and the limits of its economy that several folders share.

inline constexpr int kGameTotalLevelNum = 740;
inline constexpr int kGameTotalScrewLevelNum = 52;
inline constexpr int kGameTotalRoomNum = 12;

// The number of entries in one configuration pack. Screw levels are packed like levels.
inline constexpr int kGameLevelNumPerBinFile = 50;
inline constexpr int kGameBuildingNumPerBinFile = 100;
inline constexpr int kGameRoomNumPerBinFile = 50;

inline constexpr int kScrewBatteryMax = 100;
inline constexpr int kScrewBatteryCost = 10;                // points that a screw level costs
inline constexpr int kScrewBatteryRefillTime = 180;         // seconds for one point
inline constexpr int kScrewRefillBatteryPrice = 1500;       // jewels

inline constexpr int kBeginLevelVideoPreBooster = 15;       // the first level with rewarded videos
inline constexpr int kRouletteUnlockLevel = 15;             // the prize wheel is offered once this level is passed

// Defaults that remote configuration may replace.
inline constexpr int kInviteRateStartLevel = 20;
inline constexpr int kInviteRateLevelStep = 100;
inline constexpr int kInviteRateTotalCount = 3;

inline constexpr int kInterstitialADBeginCountLevel = 41;
inline constexpr int kInterstitialADBeginCountLevel2 = 145;
inline constexpr int kInterstitialADBeginCountLevel3 = 251;
inline constexpr int kInterstitialADWinAdd1 = 35;
inline constexpr int kInterstitialADWinAdd2 = 40;
inline constexpr int kInterstitialADWinAdd3 = 50;
inline constexpr int kInterstitialADFailAdd1 = 20;
inline constexpr int kInterstitialADFailAdd2 = 25;
inline constexpr int kInterstitialADFailAdd3 = 25;

inline constexpr int kMaxTimesForVideoLivesPerDay = 5;
inline constexpr int kMaxTimesForVideoJewelsPerDay = 1;
inline constexpr int kMaxTimesForVideoPreBoosterPerDay = 20;
inline constexpr int kMaxTimesForVideoPreBoosterPerDayTC = 20;      // TC: levels of the treasure challenge
inline constexpr int kMaxTimesForVideoPlayOnPerDay = 10;
inline constexpr int kMaxTimesForVideoPlayOnPerDayTC = 10;
inline constexpr int kMaxTimesForVideoLevelCompletedPerDay = 5;
inline constexpr int kMaxTimesForVideoScrewBatteryPerDay = 50;
inline constexpr int kMaxTimesForRoulettePerDay = 5;
inline constexpr int kCoolTimeForVideoJewels = 300;                 // seconds
inline constexpr int kCoolTimeForRoulette = 300;
