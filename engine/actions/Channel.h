#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

// A colour's channel on its way from one value to another. It stays within 0 to 255 where an easing overshoots.
inline uint8_t channelAt(uint8_t from, uint8_t to, float t) {
    return static_cast<uint8_t>(std::clamp(std::lround(std::lerp(float(from), float(to), t)), 0L, 255L));
}

}  // namespace engine
