#include "engine/base/Geometry.h"

#include <cmath>
#include <cstdlib>

namespace engine {

bool Rect::contains(const Vec2& point) const {
    return point.x >= origin.x && point.x <= origin.x + size.width
        && point.y >= origin.y && point.y <= origin.y + size.height;
}

bool Rect::intersects(const Rect& other) const {
    return origin.x <= other.origin.x + other.size.width && other.origin.x <= origin.x + size.width
        && origin.y <= other.origin.y + other.size.height && other.origin.y <= origin.y + size.height;
}

Vec2 rotatedAbout(const Vec2& point, const Vec2& pivot, float radians) {
    const Vec2 arm = point - pivot;
    const float cosine = std::cos(radians), sine = std::sin(radians);
    return pivot + Vec2(arm.x * cosine - arm.y * sine, arm.x * sine + arm.y * cosine);
}

Vec2 normalizedOrZero(const Vec2& vector) {
    const float length = glm::length(vector);
    return length > 0 ? vector / length : Vec2();
}

Vec2 parseVec2(const std::string& text) {
    const char* at = text.c_str();
    const auto skip = [&at](char expected) {
        while (*at == ' ' || *at == '\t' || *at == '\n' || *at == '\r') ++at;
        if (*at != expected) return false;
        ++at;
        return true;
    };
    const auto number = [&at](float& into) {
        char* end = nullptr;
        into = std::strtof(at, &end);
        if (end == at || !std::isfinite(into)) return false;
        at = end;
        return true;
    };

    Vec2 point;
    const bool whole = skip('{') && number(point.x) && skip(',') && number(point.y) && skip('}') && skip('\0');
    return whole ? point : Vec2();
}

Size parseSize(const std::string& text) {
    const Vec2 sides = parseVec2(text);
    return {sides.x, sides.y};
}

}  // namespace engine
