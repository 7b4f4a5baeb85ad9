#pragma once

#include "framework/resolution/LMDefValue.h"

namespace lumaro2d {

// A rectangle that is given in the pixels of one or more definitions and read in design points.
class LMDefRect : public LMDefValue<LMDefRect, engine::Rect> {
public:
    static engine::Rect createRectValue(const engine::Rect& rect, LMDefinitionType definition) {
        return LMDefRect(rect, definition).getRect();
    }

    LMDefRect() = default;
    LMDefRect(const engine::Rect& rect, LMDefinitionType definition) { add(rect, definition); }

    void setRect(const engine::Rect& rect, LMDefinitionType definition) { add(rect, definition); }
    void setRect(float x, float y, float width, float height, LMDefinitionType definition) {
        add({{x, y}, {width, height}}, definition);
    }
    engine::Rect getRect() const { return chooseOrWarn("WARNING: LMDefRect can't find rect for this definition!"); }
};

}  // namespace lumaro2d
