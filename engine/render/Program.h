#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace engine {

// A GL program. Shader texts use the attributes a_position, a_color and a_texCoord, the varyings v_color and
// v_texCoord and the uniforms u_projection, u_modelView and u_texture, which the renderer sets at each draw.
class Program : public Ref {
public:
    // Null when it does not link.
    static Program* create(const std::string& vertexSource, const std::string& fragmentSource);
    bool init(const std::string& vertexSource, const std::string& fragmentSource);

    // Deletes the GL's program. `init` can then make a new one in the same object.
    void reset();
    void use();

    // The uniform's location; -1 when unknown. Without graphics every name is known.
    int getUniform(const std::string& name) const;

    // Call `use` first. A location of -1 is ignored.
    void setUniform(int location, int value);
    void setUniform(int location, float value);
    void setUniform(int location, const Vec2& value);
    void setUniform(int location, const Vec3& value);
    void setUniform(int location, const Vec4& value);
    void setUniform(int location, const Mat4& value);

    ~Program() override;

private:
    bool prepare() const;

    std::string vertexSource, fragmentSource;

    // The GL's program and the locations of its uniforms, valid only in the GL context of `contextNumber`.
    mutable uint32_t handle = 0;
    mutable int contextNumber = 0;
    mutable std::map<std::string, int> locations;
};

}  // namespace engine
