#pragma once

#include "engine/base/Geometry.h"

// The numbers in the files of screw levels, the size of their boards, and constants for the scene that plays a level.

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

// How a hole is unlocked. Holes of any other type than `kHoleOpen` are locked at the start.
enum HoleUnlockType : int {
    kHoleOpen = 1,
};

// 1 to 23. It is part of the name of the folder with the plank's pictures.
using ScrewPatternColor = int;

enum ScrewGameStatus : int {
    kScrewGameStart = 0,
    kScrewGameFailed = 2,
    kScrewGameWon = 3,
};

// The size of a board, of a hole and of a screw, in cells.
inline constexpr int kScrewGameMaxRow = 68;
inline constexpr int kScrewGameMaxCol = 90;
inline constexpr int kScrewHoleDiameter = 5;
inline constexpr int kScrewDiameter = 6;

// The physics of falling planks.
inline constexpr float kScrewGameDensityDefault = 0.1f;
inline constexpr float kScrewGameRestitutionDefault = 0.4f;
inline constexpr float kScrewGameFrictionDefault = 0;
inline const engine::Vec2 kScrewGameGravityDefault{0, -294};
inline const engine::Vec2 kScrewGameNormalImpulse{5, 5};

inline constexpr int kScrewUnlockHolePrice = 900;       // jewels
