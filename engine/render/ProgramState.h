#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Program.h"

namespace engine {

// A program with values for its uniforms, which take effect whenever something is drawn with this state.
class ProgramState : public Ref {
public:
    // A new state with values of its own; null without a program.
    static ProgramState* create(Program* program);

    // The program's one shared state, for all nodes that need no uniform values of their own.
    static ProgramState* getShared(Program* program);

    Program* getProgram() const;

    void set(const std::string& uniform, int value);
    void set(const std::string& uniform, float value);
    void set(const std::string& uniform, const Vec2& value);
    void set(const std::string& uniform, const Vec3& value);
    void set(const std::string& uniform, const Vec4& value);

    // The uniform's value; a single number stands in x. 0 when it was never set.
    Vec4 get(const std::string& uniform) const;

    // For the renderer: hands the values to the program, which must be in use.
    void apply();

private:
    // The uniform's type in the shader.
    enum class Kind { Int, Float, Vec2, Vec3, Vec4 };
    struct Entry {
        std::string uniform;
        Kind kind;
        Vec4 value;
    };

    void set(const std::string& uniform, Kind kind, const Vec4& value);

    RefPtr<Program> program;
    std::vector<Entry> entries;
};

}  // namespace engine
