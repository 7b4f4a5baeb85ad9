#pragma once

#include "services/config/GameTypes.h"

// How the player came to a main screen.
enum MainSource : int {
    kSourceStart = 0,                               // the game has started
    kSourceLeftLevel = 1,                           // left a level before the first move
    kSourceWonLevel = 2,
    kSourceLostLevel = 3,
    kSourceButton = 4,                              // a button of another main screen, or `RoomSelectAlert`
    kSourceNewRoom = 5,
    kSourceTreasureRoom = 6,
    kSourceStory = 8,                               // a scene of the story has ended
    kSourceScrewMap = 9,
};

// The buttons of the main screens. `MainButtonLayer::getButtonsPos` also uses these values for positions.
// `kButtonTreasure` is the start button when it invites the player to the treasure challenge, and also the position of
// the challenge's own button. That button reports `kButtonTreasureRoom`, which enters the treasure room.
enum MainButtonTag : int {
    kButtonStart = 0,
    kButtonProgress = 1,
    kButtonProgressGift = 2,
    kButtonDesign = 3,
    kButtonPreview = 4,
    kButtonExitPreview = 5,
    kButtonSettings = 6,
    kButtonChooseRoom = 7,
    kButtonPreviewBar = 8,
    kButtonDailyBonus = 9,
    kButtonRoulette = 10,
    kButtonUpdate = 11,
    kButtonTreasure = 12,
    kButtonTreasureRoom = 13,
    kButtonExitTreasure = 14,
    kButtonMagicHat = 15,
    kButtonPiggyBank = 16,
    kButtonRace = 17,
    kButtonSpecialOffer = 18,
    kButtonScrew = 19,
    kButtonHelp = 20,
};

// What opens by itself on a main screen. The numbers say nothing about the order.
enum MainTaskType : int {
    kTaskFirstGuide = 0,
    kTaskSlotGuide = 1,
    kTaskLevelGuide = 2,
    kTaskTransactions = 3,
    kTaskNewRoom = 4,
    kTaskBuildReward = 5,
    kTaskOutOfLives = 6,
    kTaskUserRate = 7,
    kTaskGDPR = 8,
    kTaskPropUnlock = 9,
    kTaskComingLevel = 10,
    kTaskOpenScenario = 11,
    kTaskScenario = 12,
    kTaskRoulette = 13,
    kTaskDailyBonus = 14,
    kTaskUpdate = 15,
    kTaskClaimUpdate = 16,
    kTaskTreasureChallenge = 17,
    kTaskAdConsent = 18,
    kTaskATTConsent = 19,
    kTaskSpecialOffer = 20,
    kTaskPiggyBank = 21,
    kTaskPiggyBankAlert = 22,
    kTaskDeepLink = 23,
    kTaskRaceChallenge = 24,
    kTaskRaceChallengeClaim = 25,
    kTaskRaceChallengeUnlock = 26,
};

enum PromptType : int {
    kPromptDelivery = 0,                            // furniture is on its way
};
