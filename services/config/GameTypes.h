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

// Numbers that only the configuration gives a meaning.
using GuideID = int;                // 0: no tutorial
using HeadType = int;               // 1 to 6 are free, 7 to 9 are won
using HeadFrameType = int;          // 1 to 5 are free, 101 and 102 are won
