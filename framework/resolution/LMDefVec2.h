#pragma once

#include "framework/resolution/LMDefValue.h"

namespace lumaro2d {

// A point that is given in the pixels of one or more definitions and read in design points.
class LMDefVec2 : public LMDefValue<LMDefVec2, engine::Vec2> {
public:
    using LMDefValue::create;
    static LMDefVec2* create(const LMDictionary* dictionary);
    static engine::Vec2 createVec2Value(const engine::Vec2& point, LMDefinitionType definition) {
        return LMDefVec2(point, definition).getVec2();
    }

    LMDefVec2() = default;
    LMDefVec2(const engine::Vec2& point, LMDefinitionType definition) { add(point, definition); }

    // Takes the texts "{x,y}" under the keys "D480P", "D720P", "D1080P" and "D1620P".
    explicit LMDefVec2(const LMDictionary* dictionary);

    void setVec2(const engine::Vec2& point, LMDefinitionType definition) { add(point, definition); }
    void setVec2(float x, float y, LMDefinitionType definition) { add({x, y}, definition); }
    void setPoint(const engine::Vec2& point, LMDefinitionType definition) { add(point, definition); }

    engine::Vec2 getVec2() const {
        return chooseOrWarn("WARNING: LMDefVec2 can't find point for this definition!");
    }
    engine::Vec2 getPoint() const { return getVec2(); }
};

}  // namespace lumaro2d
