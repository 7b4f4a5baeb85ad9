#pragma once

#include <cstdint>

namespace engine {

// Every clock that game and engine read, so that a test can hold them.
class Clock {
public:
    static double now();                // seconds since 1970, exact to 1 µs
    static int64_t monotonic();         // nanoseconds
    static double sinceBoot();          // seconds; counts while the device sleeps

    // Tests: all three stand still from here and move only by `advance`, which each frame calls with its dt.
    static void freeze(double now);
    static void advance(double seconds);
    static void unfreeze();
    static bool isFrozen();
};

}  // namespace engine
