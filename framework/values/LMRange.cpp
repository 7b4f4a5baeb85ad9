#include "framework/values/LMRange.h"

#include <algorithm>

#include "framework/values/LMVec2.h"

namespace lumaro2d {

LMRange::LMRange(const std::string& text) {
    const LMVec2 ends(text);                    // has the format of a point: "2,7"
    set(ends.getVec2().x, ends.getVec2().y);
}

void LMRange::set(int a, int b) {
    const auto [low, high] = std::minmax(a, b);
    from = low;
    to = high;
}

void LMRange::set(float a, float b) {
    const auto [low, high] = std::minmax(a, b);
    from = low;
    to = high;
}

void LMRange::setFrom(int value) {
    from = value;
    if (intFrom() > intTo()) set(value, intTo());
}

void LMRange::setFrom(float value) {
    from = value;
    if (floatFrom() > floatTo()) set(value, floatTo());
}

void LMRange::setTo(int value) {
    to = value;
    if (intFrom() > intTo()) set(intFrom(), value);
}

void LMRange::setTo(float value) {
    to = value;
    if (floatFrom() > floatTo()) set(floatFrom(), value);
}

}  // namespace lumaro2d
