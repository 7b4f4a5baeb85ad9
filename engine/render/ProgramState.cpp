#include "engine/render/ProgramState.h"

#include <algorithm>

#include "engine/base/Map.h"

namespace engine {

ProgramState* ProgramState::create(Program* program) {
    if (!program) return nullptr;
    auto* state = new ProgramState;
    state->program = program;
    return finishCreate(state, true);
}

// The shared states keep their programs, of which there are few, until the process ends.
ProgramState* ProgramState::getShared(Program* program) {
    static auto& states = *new Map<Program*, ProgramState*>;
    if (!states.contains(program)) states.set(program, create(program));
    return states.at(program);
}

Program* ProgramState::getProgram() const { return program; }

void ProgramState::set(const std::string& uniform, int value) { set(uniform, Kind::Int, Vec4(value, 0, 0, 0)); }

void ProgramState::set(const std::string& uniform, float value) { set(uniform, Kind::Float, Vec4(value, 0, 0, 0)); }

void ProgramState::set(const std::string& uniform, const Vec2& value) { set(uniform, Kind::Vec2, Vec4(value, 0, 0)); }

void ProgramState::set(const std::string& uniform, const Vec3& value) { set(uniform, Kind::Vec3, Vec4(value, 0)); }

void ProgramState::set(const std::string& uniform, const Vec4& value) { set(uniform, Kind::Vec4, value); }

void ProgramState::set(const std::string& uniform, Kind kind, const Vec4& value) {
    for (Entry& entry : entries) {
        if (entry.uniform != uniform) continue;
        entry.kind = kind;
        entry.value = value;
        return;
    }
    entries.push_back({uniform, kind, value});
}

Vec4 ProgramState::get(const std::string& uniform) const {
    for (const Entry& entry : entries) {
        if (entry.uniform == uniform) return entry.value;
    }
    return {};
}

void ProgramState::apply() {
    for (const Entry& entry : entries) {
        const int location = program->getUniform(entry.uniform);
        switch (entry.kind) {
            case Kind::Int: program->setUniform(location, static_cast<int>(entry.value.x)); break;
            case Kind::Float: program->setUniform(location, entry.value.x); break;
            case Kind::Vec2: program->setUniform(location, engine::Vec2(entry.value)); break;
            case Kind::Vec3: program->setUniform(location, engine::Vec3(entry.value)); break;
            case Kind::Vec4: program->setUniform(location, entry.value); break;
        }
    }
}

}  // namespace engine
