#pragma once

#include <string>

#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Mat4 = glm::mat4;

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size&) const = default;

    Vec2 getMiddle() const { return {width / 2, height / 2}; }
};

struct Rect {
    Vec2 origin;
    Size size;
    bool operator==(const Rect&) const = default;

    // The border counts as inside, also for `intersects`.
    bool contains(const Vec2& point) const;
    bool intersects(const Rect& other) const;
};

Vec2 rotatedAbout(const Vec2& point, const Vec2& pivot, float radians);     // counter-clockwise
Vec2 normalizedOrZero(const Vec2& vector);                  // (0, 0) stays (0, 0); glm::normalize would give NaN
Vec2 parseVec2(const std::string& text);                    // "{x,y}", blanks allowed; anything else (0, 0)
Size parseSize(const std::string& text);                    // "{width,height}"

}  // namespace engine
