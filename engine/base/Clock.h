#pragma once

#include <cstdint>

namespace engine {

// The clocks that game and engine read, all here so that a test can stop them.
class Clock {
public:
    static double now();                // seconds since 1970, exact to 1 µs
    static int64_t monotonic();         // nanoseconds
    static double sinceBoot();          // seconds; counts while the device sleeps

    // For tests and for play without a window: stops all three clocks. Then only `advance` moves them, which each frame
    // calls with its dt.
    static void freeze(double now);
    static void advance(double seconds);
    static void unfreeze();
    static bool isFrozen();
};

}  // namespace engine
