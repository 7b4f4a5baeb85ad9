#pragma once

// Identifiers that records, levels and screens share. All are plain numbers in files and analytics.

enum BoostID : int {
    kBoostNone = 0,
    kBoostSpiralCandy = 1,          // 1 to 3 are chosen before a level
    kBoostRainbowCandy = 2,
    kBoostDoubleButterfly = 3,
    kBoostHammer = 4,               // 4 to 6 are used during a level
    kBoostCrossHammer = 5,
    kBoostGlove = 6,
};

enum ScrewBoostID : int {
    kScrewBoostNone = 0,
    kScrewBoost1 = 1,
    kScrewBoost2 = 2,
    kScrewBoost3 = 3,
    kScrewBoost4 = 4,
};

// Where a level is played from.
enum LevelScene : int {
    kLevelSceneMain = 1,
    kLevelSceneTreasure = 2,
};

enum MainSceneType : int {
    kMainSceneStory = 1,
    kMainSceneTreasure = 2,
    kMainSceneScrew = 3,
};

// The number of a tutorial in the configuration; 0: none. Some screens have code of their own for those named below.
using GuideID = int;
inline constexpr GuideID kTutorialStart = 1;            // the first level
inline constexpr GuideID kTutorialFurnish = 3;
inline constexpr GuideID kTutorialStartAgain = 4;       // the second level
inline constexpr GuideID kTutorialHammer = 11;
inline constexpr GuideID kTutorialBoosters = 13;        // the boosters that are chosen before a level
inline constexpr GuideID kTutorialCrossHammer = 16;
inline constexpr GuideID kTutorialGlove = 19;

// The numbers of the pictures in the player's profile: a head and the frame around it.
using HeadType = int;               // 1 to 6 are free, 7 to 9 are won
using HeadFrameType = int;          // 1 to 5 are free, 101 and 102 are won
inline constexpr HeadType kLastFreeHead = 6;
inline constexpr HeadFrameType kFirstWonHeadFrame = 101;
