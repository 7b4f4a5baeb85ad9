#pragma once

// Numbers that analytics events carry. The store's screens also report scenes that have no name here.

enum TALevelType : int {
    kTALevelNone = 0,
    kTALevelMain = 1,
    kTALevelTreasure = 2,
};

enum TALevelEndStatus : int {
    kTALevelNotEnded = 0,
    kTALevelWon = 1,
    kTALevelOutOfMoves = 2,
    kTALevelQuit = 3,
    kTALevelNoPossibleMove = 4,
};

// How a free play-on was obtained.
enum TALevelPlayOnFree : int {
    kTAPlayOnFreeNone = 0,
    kTAPlayOnFreeVideo = 2,
};

// What opened the dialog of a purchase. 1 to 7 are the values of `JewelStoreAlert::Source`.
enum TAPayScene : int {
    kTAPayUnknown = 0,
    kTAPayOutOfMoves = 4,
    kTAPayPiggyBank = 8,
    kTAPaySpecialOffer = 9,
};

enum TAVideoAdScene : int {
    kTAVideoRoulette = 1,
    kTAVideoPreBooster = 2,
    kTAVideoPlayOn = 3,
    kTAVideoLives = 4,
    kTAVideoJewelStore = 5,
    kTAVideoReward = 6,
    kTAVideoFurniture = 7,
    kTAVideoLevelCompleted = 8,
};

// What jewels were spent on.
enum TADiamondConsume : int {
    kTAConsumeNone = 0,
    kTAConsumeLives = 1,
    kTAConsumeOtherBooster = 11,
    kTAConsumeBooster2 = 12,
    kTAConsumeBooster3 = 13,
    kTAConsumeBooster4 = 21,
    kTAConsumeBooster5 = 22,
    kTAConsumeBooster6 = 23,
    kTAConsumePlayOn1 = 31,             // 31 to 35: the first five times of playing on
    kTAConsumePlayOnLater = 50,
    kTAConsumeFurniture = 61,
};

// What jewels were gained from.
enum TADiamondBonus : int {
    kTABonusNone = 0,
    kTABonusLevel = 1,
    kTABonusRoulette = 2,
    kTABonusDailyBonus = 3,
    kTABonusRoom = 4,                   // a room's bonus, or the reward for an app update, taken by its button
    kTABonusStoreVideo = 5,
    kTABonusLevelVideo = 6,
    kTABonusEnvelope = 7,               // the reward for an app update, when its dialog was closed instead
    kTABonusPurchase = 10,
    kTABonusCupRanking = 20,
};

enum TARaceStatus : int {
    kTARaceOpened = 1,
    kTARaceRoundStarted = 2,
    kTARaceRoundReplayed = 3,
    kTARaceRewardClaimed = 4,
    kTARaceClosed = 5,
};

class TAUserProperty {
public:
    static constexpr const char* kUserPropertyNameUMPConsent = "zq_ump_status";     // an `UMPStatus`
};
