#pragma once

#include <array>
#include <span>

namespace engine {

// Turns the sound down before a peak that is too loud for the device, and slowly up again. Such peaks come from sounds
// that play at once, and would crackle if they were cut off. To see them coming, the limiter delays every sample by a
// few milliseconds.
class Limiter {
public:
    Limiter();

    void limit(std::span<float> samples);       // interleaved channels, changed in place

private:
    static constexpr int kDelay = 512;          // samples

    std::array<float, kDelay> delayed{};
    std::array<float, kDelay> gains;            // one per delayed sample; their mean is applied
    double sum = kDelay;
    float gain = 1;
    int next = 0;
    int holdSamples = 0;                        // samples until the gain may rise again
};

}  // namespace engine
