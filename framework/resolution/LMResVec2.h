#pragma once

#include "framework/resolution/LMResValue.h"

namespace lumaro2d {

// A position or offset of a layout, converted to design points like an `LMResNumber`.
class LMResVec2 : public LMResValue<LMResVec2, engine::Vec2> {
public:
    static engine::Vec2 createVec2Value(const engine::Vec2& point, LMResolutionType type) {
        return LMResVec2(point, type).getVec2();
    }

    LMResVec2() = default;
    LMResVec2(const engine::Vec2& point, LMResolutionType type) { add(point, type); }

    void setVec2(const engine::Vec2& point, LMResolutionType type) { add(point, type); }
    void setVec2(float x, float y, LMResolutionType type) { add({x, y}, type); }
    void setPoint(const engine::Vec2& point, LMResolutionType type) { add(point, type); }

    engine::Vec2 getVec2() const {
        return chooseOrWarn("WARNING: LMResVec2 can't find point for this resolution!");
    }
    engine::Vec2 getPoint() const { return getVec2(); }
};

}  // namespace lumaro2d
