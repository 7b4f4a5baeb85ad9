#pragma once

#include <cstdint>
#include <random>

namespace engine {

// The one source of random numbers of game and engine, so that a seed repeats a run.
class Random {
public:
    static std::mt19937& getGenerator();        // seeded once from the random device
    static void seed(uint32_t seed);
    static int between(int low, int high);      // uniform, both ends included; equal ends use up no random number
};

}  // namespace engine
