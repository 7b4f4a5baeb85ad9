#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

Limiter::Limiter() { gains.fill(1); }

void Limiter::limit(std::span<float> samples) {
    constexpr float kMaxLevel = 0.97f, kRise = 1 / 20000.0f;
    for (float& sample : samples) {
        const float size = std::abs(sample);
        if (size > kMaxLevel) {
            gain = std::min(gain, kMaxLevel / size);
            holdSamples = kDelay;
        } else if (holdSamples > 0) {
            --holdSamples;
        } else {
            gain += (1 - gain) * kRise;
        }
        sum += gain - std::exchange(gains[next], gain);
        sample = std::exchange(delayed[next], sample) * static_cast<float>(sum / kDelay);
        next = (next + 1) % kDelay;
    }
}

}  // namespace engine
