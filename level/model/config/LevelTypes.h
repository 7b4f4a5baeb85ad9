#pragma once

// Level files contain these numbers, so they must never change. The same holds for those in ElementTypes.h.

enum LevelType : int {
    kLevelOrdinary = 1,             // the only type in use; only such levels can start a special offer
};

// A harder level pays more jewels for a win.
enum LevelDifficulty : int {
    kLevelNormal = 1,
    kLevelHard = 2,
    kLevelHell = 3,
};

// The position of a page relative to the screen when play begins.
enum GamePagePos : int {
    kGamePageAbove = 0,
    kGamePageBelow = 1,
    kGamePageLeft = 2,
    kGamePageRight = 3,
    kGamePageCenter = 4,            // on the screen
    kGamePageAboveLeft = 5,
    kGamePageAboveRight = 6,
    kGamePageBelowLeft = 7,
    kGamePageBelowRight = 8,
};

enum TileType : int {
    kTileNone = 0,                  // a hole in the board
    kTileEnter = 1,                 // new pieces appear here
    kTileExit = 2,                  // dolls leave the board here
    kTileOrdinary = 3,
};

// The direction in which a conveyor belt carries the piece on the cell.
enum ConveyType : int {
    kConveyNone = -1,
    kConveyUp = 0,
    kConveyRight = 1,
    kConveyDown = 2,
    kConveyLeft = 3,
};

enum TargetFinishType : int {
    kTargetFinishCollected = 1,     // enough pieces have been collected
    kTargetFinishNoneLeft = 2,      // no such piece is left in the area being played
};

// What a special refill brings instead of a plain candy.
enum SpecialRepairType : int {
    kSpecialRepairNone = 0,
    kSpecialRepairRow = 1,          // 1 to 5 are the special pieces, in the order of `EffectType`
    kSpecialRepairCol = 2,
    kSpecialRepairBomb = 3,
    kSpecialRepairMissile = 4,
    kSpecialRepairSameColor = 5,
    kSpecialRepairDoll = 6,
    kSpecialRepairChampagne = 7,
    kSpecialRepairTyre = 8,
    kSpecialRepairRing = 9,
    kSpecialRepairBarrier = 10,     // lies over the piece that would have come anyway
    kSpecialRepairPinata = 11,
    kSpecialRepairFirework = 12,
    kSpecialRepairPaint = 13,
};
