#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// A size as an object for `LMArray` and `LMDictionary`.
class LMSize : public engine::Ref {
public:
    static LMSize* create(const engine::Size& size) { return engine::finishCreate(new LMSize(size), true); }
    static LMSize* create(float width, float height) { return create(engine::Size{width, height}); }

    LMSize() = default;
    explicit LMSize(const engine::Size& size) : size(size) {}
    LMSize(float width, float height) : size{width, height} {}

    const engine::Size& getSize() const { return size; }
    void setSize(const engine::Size& value) { size = value; }
    void setSize(float width, float height) { size = {width, height}; }

private:
    engine::Size size;
};

}  // namespace lumaro2d
