#pragma once

#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// A point as an object for `LMArray` and `LMDictionary`. In lists of board tiles x is the row and y the column.
class LMVec2 : public engine::Ref {
public:
    static LMVec2* create(const engine::Vec2& point) { return engine::finishCreate(new LMVec2(point), true); }
    static LMVec2* create(float x, float y) { return create(engine::Vec2(x, y)); }
    static LMVec2* create(const std::string& text) { return engine::finishCreate(new LMVec2(text), true); }

    LMVec2() = default;
    explicit LMVec2(const engine::Vec2& point) : point(point) {}
    LMVec2(float x, float y) : point(x, y) {}
    explicit LMVec2(const std::string& text);               // "3,4"; a number that is missing is 0

    const engine::Vec2& getVec2() const { return point; }
    const engine::Vec2& getPoint() const { return point; }
    void setVec2(const engine::Vec2& value) { point = value; }
    void setVec2(float x, float y) { point = {x, y}; }
    void setPoint(const engine::Vec2& value) { point = value; }
    void setPoint(float x, float y) { point = {x, y}; }

private:
    engine::Vec2 point;
};

}  // namespace lumaro2d
