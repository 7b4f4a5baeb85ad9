#pragma once

// Why a piece is cleared. It decides which walls, covers and neighbours the clear reaches as well.
enum ClearCause : int {
    kClearMatch = 0,
    kClearNextToMatch = 1,
    kClearNextToSameColor = 2,
    kClearNextToClear = 3,          // any other clear beside the piece, or a car that drives over it
    kClearMissile = 4,
    kClearRow = 5,
    kClearCol = 6,
    kClearBomb = 7,
    kClearSameColor = 8,
    kClearFullScreen = 9,           // the wave over the whole board
    kClearHammer = 10,              // also a missile's hit on louvers or a cloud
    kClearCarAlongRow = 11,
    kClearCarAlongCol = 12,
};
