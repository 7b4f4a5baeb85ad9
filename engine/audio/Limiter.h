#pragma once

#include <array>
#include <span>

namespace engine {

// Sounds that play at once add up to more than a device can play, and cut off peaks crackle. It turns the sound down
// before such a peak and slowly up again. To see peaks coming it gives each sample a few milliseconds late.
class Limiter {
public:
    Limiter();

    void limit(std::span<float> samples);       // of all channels in turn, in place

private:
    static constexpr int kAhead = 512;          // samples

    std::array<float, kAhead> waiting{};
    std::array<float, kAhead> gains;            // one per waiting sample; their mean is applied
    double sum = kAhead;
    float gain = 1;
    int next = 0;
    int held = 0;                               // for how many samples the gain doesn't rise yet
};

}  // namespace engine
