#pragma once

// Times that the pieces, the board and its effects must agree on, in seconds.

inline constexpr float kGameSpeedScale = 1.0f;              // velocities are multiplied by it, most durations divided

inline constexpr float kElementSwapTime = 0.154f;
inline constexpr float kTransferTime = 0.35f;               // one step of a conveyor belt

inline constexpr float kHalfCommonDisappearTime = 0.1f;     // a piece swells, then shrinks away: each takes this long
inline constexpr float kClearLockEffectDelay = 0.66f;       // how long a hit lasts that leaves a phonograph locked
inline constexpr float kLouversTime = 0.35f;                // until the cells under louvers or a cloud are free

inline constexpr float kCarRollTimePerTile = 0.25f;
inline constexpr float kCarTurnTimePerTile = 0.4f;

inline constexpr float kRowColInitDelay = 0.08f;            // until a stripe's sweep starts
inline constexpr float kRowColDelay = 0.04f;                // for each cell that the sweep passes
inline constexpr float kBombWaveDelay = 0.035f;             // for each cell of distance

inline constexpr float kSameEffectArrowStartDelay = 0.6f;   // the arrows of a same-colour piece
inline constexpr float kSameEffectArrowDelay = 0.233f;
inline constexpr float kSameEffectArrowDisDelay = 0.333f;
inline constexpr float kSameEffectLightDelay = 0.833f;

inline constexpr float kHintTime = 5.0f;                    // until a hint shows when nobody touches the board
inline constexpr float kHintWindTime = 8.0f;
