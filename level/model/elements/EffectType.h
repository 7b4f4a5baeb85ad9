#pragma once

// The kinds of special piece that long matches make.
enum EffectType : int {
    kEffectNone = 0,
    kEffectRow = 1,             // clears its row; made by a vertical run of four
    kEffectCol = 2,             // clears its column; made by a horizontal run of four
    kEffectBomb = 3,
    kEffectMissile = 4,
    kEffectSameColor = 5,       // clears the pieces of one colour
};
