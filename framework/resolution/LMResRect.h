#pragma once

#include "framework/resolution/LMResValue.h"

namespace lumaro2d {

// A rectangle of a layout, converted to design points like an `LMResNumber`.
class LMResRect : public LMResValue<LMResRect, engine::Rect> {
public:
    static engine::Rect createRectValue(const engine::Rect& rect, LMResolutionType type) {
        return LMResRect(rect, type).getRect();
    }

    LMResRect() = default;
    LMResRect(const engine::Rect& rect, LMResolutionType type) { add(rect, type); }

    void setRect(const engine::Rect& rect, LMResolutionType type) { add(rect, type); }
    void setRect(float x, float y, float width, float height, LMResolutionType type) {
        add({{x, y}, {width, height}}, type);
    }
    engine::Rect getRect() const { return chooseOrWarn("WARNING: LMResRect can't find rect for this resolution!"); }
};

}  // namespace lumaro2d
