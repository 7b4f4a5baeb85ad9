#pragma once

#include "engine/base/Geometry.h"

// Numbers that screw levels are written with, the size of their boards, and what the scene of a level builds on.

enum SecondaryGameType : int {
    kSecondaryGameNone = 0,
    kSecondaryGameScrew = 1,
};

enum ScrewPatternType : int {
    kScrewPatternNone = 0,
    kScrewPatternStick = 1,
    kScrewPatternSquare = 2,
    kScrewPatternCircle = 3,
    kScrewPatternCross = 4,
    kScrewPatternLForm = 5,
};

// Any other type starts locked.
enum HoleUnlockType : int {
    kHoleOpen = 1,
};

// From 1, below 24. Names the folder of the plank's picture.
using ScrewPatternColor = int;

enum ScrewGameStatus : int {
    kScrewGameStart = 0,
    kScrewGameFailed = 2,
    kScrewGameWon = 3,
};

// The grid of a board, and what covers it, in cells.
inline constexpr int kScrewGameMaxRow = 68;
inline constexpr int kScrewGameMaxCol = 90;
inline constexpr int kScrewHoleDiameter = 5;
inline constexpr int kScrewDiameter = 6;

// How planks move.
inline constexpr float kScrewGameDensityDefault = 0.1f;
inline constexpr float kScrewGameRestitutionDefault = 0.4f;
inline constexpr float kScrewGameFrictionDefault = 0;
inline const engine::Vec2 kScrewGameGravityDefault{0, -294};
inline const engine::Vec2 kScrewGameNormalImpulse{5, 5};

inline constexpr int kScrewUnlockHolePrice = 900;       // jewels
