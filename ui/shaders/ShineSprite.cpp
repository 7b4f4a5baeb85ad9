#include "ui/shaders/ShineSprite.h"

#include <algorithm>

#include "engine/render/ProgramCache.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "ui/shaders/ShaderSources.h"

using namespace engine;

static constexpr const char* kProgramName = "shine";

ShineSprite* ShineSprite::createWithSpriteFrameName(const std::string& name) {
    if (name.empty()) return createRef<ShineSprite>();
    auto* sprite = new ShineSprite;
    return finishCreate(sprite, sprite->initWithSpriteFrame(SpriteFrameCache::getFrame(name)));
}

void ShineSprite::startShine(float sweep, float rest, const Color4& first, const Color4& second, const Color4& third,
                             const Vec3& positions) {
    if (shining) return;
    shining = true;
    duration = sweep;
    interval = rest;
    setColor1(first);
    setColor2(second);
    setColor3(third);
    setGradientPositions(positions);

    setOldProgram(getProgram());
    setProgramState(ProgramState::create(getShineProgram()));
    setUpdateEnabled(true);
}

void ShineSprite::stopShine() {
    if (!shining) return;
    shining = false;
    setProgram(getOldProgram());
    setUpdateEnabled(false);
}

Program* ShineSprite::getShineProgram() {
    if (!ProgramCache::get(kProgramName)) {
        const ShaderSource source = getShineSpriteSource();
        ProgramCache::add(Program::create(source.vertex, source.fragment), kProgramName);
    }
    return ProgramCache::get(kProgramName);
}

void ShineSprite::reloadShineProgram() {
    const ShaderSource source = getShineSpriteSource();
    if (Program* program = ProgramCache::get(kProgramName)) program->init(source.vertex, source.fragment);
}

// Starts the updates again: they end when the picture is removed, and it may be added again.
void ShineSprite::onEnter() {
    Sprite::onEnter();
    setUpdateEnabled(shining);
}

void ShineSprite::update(float dt) {
    elapsed += dt;
    if (elapsed > duration + interval) elapsed -= duration + interval;
}

void ShineSprite::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    updateForShine();
    Sprite::draw(renderer, transform, flags);
}

// The band leans by 45 degrees, however wide the picture is and however it is turned.
void ShineSprite::updateForShine() {
    ProgramState* state = getProgramState();
    if (!shining || !state) return;
    const float height = getContentSize().height;
    const auto toWorldUnturned = [this](const Vec2& point) {
        const Vec2 position = getPosition() + (point - getAnchorInPoints()) * Vec2(getScaleX(), getScaleY());
        return getParent() ? getParent()->toWorld(position) : position;
    };
    state->set("u_shineWidth", height);
    state->set("u_shineTime", duration > 0 ? std::min(elapsed / duration, 1.0f) : 1.0f);
    state->set("u_shineXY1", toWorldUnturned({0, height}));
    state->set("u_shineXY2", toWorldUnturned({height, 0}));
    state->set("u_shineColor1", toVec4(getColor1()));
    state->set("u_shineColor2", toVec4(getColor2()));
    state->set("u_shineColor3", toVec4(getColor3()));
    state->set("u_shinePositions", getGradientPositions());
}
