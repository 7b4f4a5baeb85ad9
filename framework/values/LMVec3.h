#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {

// A point in space as an object for `LMArray` and `LMDictionary`.
class LMVec3 : public engine::Ref {
public:
    static LMVec3* create(const engine::Vec3& point) { return engine::finishCreate(new LMVec3(point), true); }
    static LMVec3* create(float x, float y, float z) { return create(engine::Vec3(x, y, z)); }

    LMVec3() = default;
    explicit LMVec3(const engine::Vec3& point) : point(point) {}
    LMVec3(float x, float y, float z) : point(x, y, z) {}

    const engine::Vec3& getVec3() const { return point; }
    const engine::Vec3& getPoint3D() const { return point; }
    void setVec3(const engine::Vec3& value) { point = value; }
    void setVec3(float x, float y, float z) { point = {x, y, z}; }
    void setPoint3D(const engine::Vec3& value) { point = value; }
    void setPoint3D(float x, float y, float z) { point = {x, y, z}; }

private:
    engine::Vec3 point;
};

}  // namespace lumaro2d
