#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "framework/values/LMNumber.h"

namespace lumaro2d {

// Converts layout values to design points; `scale` is the pixels per point. Bools and texts stay as they are.
inline engine::Vec2 toDesignPoints(const engine::Vec2& pixels, float scale) { return pixels / scale; }
inline engine::Size toDesignPoints(const engine::Size& pixels, float scale) {
    return {pixels.width / scale, pixels.height / scale};
}
inline engine::Rect toDesignPoints(const engine::Rect& pixels, float scale) {
    return {toDesignPoints(pixels.origin, scale), toDesignPoints(pixels.size, scale)};
}
inline LMNumber toDesignPoints(const LMNumber& pixels, float scale) {
    switch (pixels.valueType()) {
        case LMNumberType::Bool: return pixels;
        case LMNumberType::Double: return LMNumber(pixels.doubleValue() / scale);
        default: return LMNumber(pixels.floatValue() / scale);
    }
}
template <class Text>
engine::RefPtr<Text> toDesignPoints(const engine::RefPtr<Text>& text, float) { return text; }

}  // namespace lumaro2d
