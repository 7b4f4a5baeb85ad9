#pragma once

#include <cstdint>

#include "engine/base/Geometry.h"

namespace engine {

struct Color3 {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Color3&) const = default;
};

struct Color4 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color4&) const = default;
};

inline constexpr Color3 kWhite{255, 255, 255}, kBlack{0, 0, 0}, kGrey{166, 166, 166};

// Each channel ÷ 255.
inline Vec4 toVec4(const Color4& color) { return Vec4(color.r, color.g, color.b, color.a) / 255.0f; }

}  // namespace engine
