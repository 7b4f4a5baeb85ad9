#pragma once

// Times that the pieces, the board and its effects must agree on, in seconds.

inline constexpr float kGameSpeedScale = 1.0f;              // velocities are multiplied by it, most durations divided

inline constexpr float kElementSwapTime = 0.154f;
inline constexpr float kTransferTime = 0.35f;               // one step of a conveyor belt

inline constexpr float kHalfCommonDisappearTime = 0.1f;     // a piece swells, then shrinks away: each takes this long
inline constexpr float kClearLockEffectDelay = 0.66f;       // length of a hit after which the lock still has a level
inline constexpr float kLouversTime = 0.35f;                // until the cells under louvers or a cloud are free

inline constexpr float kCarRollTimePerTile = 0.25f;
inline constexpr float kCarTurnTimePerTile = 0.4f;

inline constexpr float kRowColInitDelay = 0.08f;            // until a stripe's sweep starts
inline constexpr float kRowColDelay = 0.04f;                // for each cell that the sweep passes
inline constexpr float kBombWaveDelay = 0.035f;             // for each cell of distance from the bomb

inline constexpr float kSameEffectArrowStartDelay = 0.6f;   // until a same-colour piece shoots its first arrow
inline constexpr float kSameEffectArrowDelay = 0.233f;      // flight of an arrow over 5.3 cells
inline constexpr float kSameEffectArrowDisDelay = 0.333f;   // a third of the time that an arrow stays after its flight
inline constexpr float kSameEffectLightDelay = 0.833f;      // how long a target is lit before it is cleared

inline constexpr float kHintTime = 5.0f;                    // until a hint shows, unless a move is made
inline constexpr float kHintWindTime = 8.0f;                // between two gusts, on boards with wind
