#include "ui/shaders/LMShaders.h"

#include "engine/render/Program.h"
#include "engine/render/ProgramCache.h"
#include "engine/render/ProgramState.h"
#include "ui/shaders/HSLSprite.h"
#include "ui/shaders/ShaderSources.h"
#include "ui/shaders/ShineSprite.h"

using namespace engine;

static constexpr int kAllPrograms[] = {LMShaders::kVerticalGradient, LMShaders::kBrush, LMShaders::kBlur,
                                       LMShaders::kShine};

// Never destroyed: the GL may be gone when the process ends.
LMShaders* LMShaders::getInstance() {
    static LMShaders* shared = nullptr;
    if (shared) return shared;
    shared = new LMShaders;
    shared->init();
    ProgramCache::setReloadHook([] {
        shared->reloadShader();
        ShineSprite::reloadShineProgram();
        HSLSprite::reloadHSLProgram();
    });
    return shared;
}

bool LMShaders::init() {
    loadDefaultShaders();
    return true;
}

void LMShaders::loadDefaultShaders() {
    for (const int id : kAllPrograms) createProgram(id);
}

Program* LMShaders::createProgram(int id) {
    if (Program* known = getShader(id)) return known;
    const ShaderSource source = getShaderSource(id);
    if (!source.vertex.empty()) addShader(Program::create(source.vertex, source.fragment), id);
    return getShader(id);
}

ProgramState* LMShaders::createShader(int id) { return ProgramState::create(createProgram(id)); }

Program* LMShaders::getShader(int id) const { return programs.at(id); }

void LMShaders::addShader(Program* program, int id) {
    if (program) programs.set(id, program);
}

void LMShaders::loadShader(Program* program, int id) {
    const ShaderSource source = getShaderSource(id);
    if (program && !source.vertex.empty()) program->init(source.vertex, source.fragment);
}

void LMShaders::reloadShader() {
    for (const int id : kAllPrograms) loadShader(getShader(id), id);
}

void LMShaders::updateShine(float, const Vec2&, const Vec2&, const Color4&, const Color4&, const Color4&, const Vec3&,
                            float, ProgramState*) {}

void LMShaders::updateBrush(float rotate, float time, float duration, float ratio, ProgramState* state) {
    if (!state) return;
    state->set("u_BrushRorate", rotate);
    state->set("u_BrushTime", time);
    state->set("u_BrushDura", duration);
    state->set("u_BrushRatio", ratio);
}

void LMShaders::updateBlur(const Vec2& unit, float radius, float sigma, ProgramState* state) {
    if (!state) return;
    state->set("u_Blur_unit", unit);
    state->set("u_Blur_radius", radius);
    state->set("u_Blur_sigma", sigma);
}
