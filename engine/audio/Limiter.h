#pragma once

#include <array>
#include <span>

namespace engine {

// Sounds that play at once can add up to more than a device can play, and peaks that are cut off crackle. The limiter
// turns the sound down before such a peak and slowly up again. To see peaks coming it delays every sample by a few
// milliseconds.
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
