#include "framework/values/LMVec2.h"

#include "framework/values/LMString.h"

namespace lumaro2d {

LMVec2::LMVec2(const std::string& text) {
    const auto parts = LMString::componentsSeparatedByStringV(text, ",", false);
    if (parts.size() > 0) point.x = LMString::floatValue(parts[0]);
    if (parts.size() > 1) point.y = LMString::floatValue(parts[1]);
}

}  // namespace lumaro2d
