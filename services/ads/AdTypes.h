#pragma once

// Codes that the game and the Java side of the ads exchange. Values that only Java interprets have no name here.

enum AdMediation : int {
    kAdMediationAdMob = 1,
    kAdMediationIronSource = 2,
};

enum AdMediationFill : int {
    kAdMediationFillOff = 0,
    kAdMediationFillOn = 1,
};

// How often an ad network makes the app stop responding (ANR) for this player.
enum AdUserANRRate : int {
    kAdUserANRRateUnknown = 0,
    kAdUserANRRateTooHigh = 4,          // blocks the network, unless configured otherwise
};

// The network that a callback comes from.
enum AdVideoPlatform : int {};
enum AdInterstitialPlatform : int {};

enum UMPStatus : int {
    kUMPStatusUnknown = 0,
};

// The tracking permission of another platform.
enum ATTDisplayScene : int {
    kATTDisplaySceneNone = 0,           // the question opened by itself
    kATTDisplaySceneVideo = 1,          // the question comes before a rewarded video
};
enum ATTStatus : int {
    kATTStatusNone = 0,
};
enum ATTPreScene : int {
    kATTPreSceneNone = 0,
    kATTPreSceneOwnPrompt = 1,          // the game has explained the question before
};
