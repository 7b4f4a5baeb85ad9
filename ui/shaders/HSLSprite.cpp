#include "ui/shaders/HSLSprite.h"

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/render/ProgramCache.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"

using namespace engine;

namespace {
constexpr const char* kProgramName = "colorHSL";
constexpr const char* kFragmentFile = "Shader/colorHSL.fsh";
constexpr const char* kHighLight = "highLight";

// Null when the file is missing or broken.
Program* getHSLProgram() {
    if (Program* known = ProgramCache::get(kProgramName)) return known;
    const std::string text = Files::readText(kFragmentFile);
    if (text.empty()) {
        Log::writeOnce("Warning: can't read %s", kFragmentFile);
        return nullptr;
    }
    ProgramCache::add(Program::create(ProgramCache::kWorldVertexSource, text), kProgramName);
    return ProgramCache::get(kProgramName);
}
}  // namespace

HSLSprite* HSLSprite::create(const std::string& file) {
    auto* sprite = new HSLSprite;
    sprite->initWithFile(file);
    return finishCreate(sprite, true);
}

HSLSprite* HSLSprite::createWithSpriteFrameName(const std::string& name) {
    auto* sprite = new HSLSprite;
    sprite->initWithSpriteFrame(SpriteFrameCache::getFrame(name));
    return finishCreate(sprite, true);
}

void HSLSprite::startHSL() {
    state = ProgramState::getShared(getHSLProgram());
    if (!state) return;
    for (const char* uniform : {"u_dH", "u_dS", "u_dL"}) state->set(uniform, 0.0f);
    if (!hslOn) setOldProgram(getProgram());
    hslOn = true;
}

void HSLSprite::stopHSL() {
    if (hslOn) setProgram(getOldProgram());
    hslOn = false;
}

void HSLSprite::setH(float shift) { setShift("u_dH", shift); }
void HSLSprite::setS(float shift) { setShift("u_dS", shift); }
void HSLSprite::setL(float shift) { setShift("u_dL", shift); }

void HSLSprite::setShift(const char* uniform, float shift) {
    if (!state) return;
    state->set(uniform, shift);
    setProgramState(state);
}

void HSLSprite::reloadHSLProgram() {
    Program* program = ProgramCache::get(kProgramName);
    if (program) program->init(ProgramCache::kWorldVertexSource, Files::readText(kFragmentFile));
}

void HSLSprite::runHighLightEffect(float seconds, float rest) {
    if (highlighting) return;
    highlighting = true;
    elapsed = 0;
    duration = seconds;
    interval = rest;
    startHSL();
    setL(0);
    schedule(kHighLight, 0, [this](float dt) { updateForHighLight(dt); });
}

void HSLSprite::updateForHighLight(float dt) {
    if (!highlighting) return;
    elapsed += dt;
    if (elapsed > duration + interval) elapsed -= duration + interval;
    const float half = duration / 2;
    if (elapsed > duration) setL(0);
    else setL(elapsed > half ? 1 - (elapsed - half) / half : elapsed / half);
}

void HSLSprite::stopHighLightEffect() {
    if (!highlighting) return;
    highlighting = false;
    setL(0);
    unschedule(kHighLight);
    stopHSL();
}
