#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

// Interpolates one channel of a colour. Stays within 0 to 255, even where an easing gives a `t` outside 0 to 1.
inline uint8_t channelAt(uint8_t from, uint8_t to, float t) {
    return static_cast<uint8_t>(std::clamp(std::lround(std::lerp(float(from), float(to), t)), 0L, 255L));
}

}  // namespace engine
