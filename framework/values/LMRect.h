#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// A rectangle as an object for `LMArray` and `LMDictionary`.
class LMRect : public engine::Ref {
public:
    static LMRect* create(const engine::Rect& rect) { return engine::finishCreate(new LMRect(rect), true); }

    LMRect() = default;
    explicit LMRect(const engine::Rect& rect) : rect(rect) {}

    const engine::Rect& getRect() const { return rect; }
    void setRect(const engine::Rect& value) { rect = value; }
    void setRect(float x, float y, float width, float height) { rect = {{x, y}, {width, height}}; }

private:
    engine::Rect rect;
};

}  // namespace lumaro2d
