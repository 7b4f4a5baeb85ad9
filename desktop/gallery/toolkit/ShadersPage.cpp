#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/platform/Image.h"
#include "engine/render/ProgramState.h"
#include "engine/render/Texture.h"
#include "engine/sprites/Sprite.h"
#include "ui/shaders/HSLSprite.h"
#include "ui/shaders/LMShaders.h"
#include "ui/shaders/ShineSprite.h"

using namespace engine;

namespace {
constexpr const char* kFrame = "TopInfoNode/jewel.png";

void addShining(Node* page) {
    const std::pair<const char*, Vec2> pictures[] = {
        {kFrame, {100, 370}}, {"TopInfoNode/heart.png", {230, 370}}, {"AlertBase/btn_green.png", {400, 370}}};
    for (const auto& [frame, position] : pictures) {
        ShineSprite* sprite = ShineSprite::createWithSpriteFrameName(frame);
        sprite->startShine(1.5f, 0.5f, {0, 0, 0, 0}, {255, 255, 255, 220}, {0, 0, 0, 0}, {0.2f, 0.5f, 0.8f});
        addNamed(page, sprite, position, "shines");
    }
}

// A wheel in three colours, painted here since the brush and the blur want a picture that isn't part of a sheet.
Texture* paintWheel() {
    constexpr int kSize = 96;
    constexpr Color4 kColors[] = {{250, 90, 100, 255}, {255, 210, 80, 255}, {90, 170, 250, 255}};
    std::vector<uint8_t> pixels;
    for (int i = 0; i < kSize * kSize; ++i) {
        const Vec2 fromMiddle(i % kSize + 0.5f - kSize / 2, i / kSize + 0.5f - kSize / 2);
        const int sector = static_cast<int>((std::atan2(fromMiddle.y, fromMiddle.x) / 3.1416f + 1) * 6);
        const Color4 color = glm::length(fromMiddle) < kSize / 2 ? kColors[sector % 3] : Color4{0, 0, 0, 0};
        pixels.insert(pixels.end(), {color.r, color.g, color.b, color.a});
    }
    return Texture::create(Image::create(kSize, kSize, pixels));
}

// The brush shader lets a picture appear from one side, here from each side and corner.
void addBrushed(Node* page) {
    LMShaders* shaders = LMShaders::getInstance();
    for (int i = 0; i < 8; ++i) {
        const float degrees = i * 45.0f;
        const RefPtr<ProgramState> state = shaders->createShader(LMShaders::kBrush);
        Sprite* sprite = Sprite::create(paintWheel());
        sprite->setProgramState(state);
        sprite->schedule("brush", 0, [=, elapsed = 0.0f](float dt) mutable {
            elapsed = elapsed > 2.5f ? 0 : elapsed + dt;
            shaders->updateBrush(degrees, std::min(elapsed, 2.0f), 2, 1, state);
        });
        addNamed(page, sprite, {60.0f + 90 * i, 240}, std::to_string(i * 45));
    }
}

void addBlurred(Node* page) {
    for (const int radius : {1, 4, 8}) {
        ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kBlur);
        LMShaders::getInstance()->updateBlur(Vec2(1.0f / 96), radius, radius / 2.0f, state);
        Sprite* sprite = Sprite::create(paintWheel());
        sprite->setProgramState(state);
        addNamed(page, sprite, {60.0f + 45 * radius, 110}, "blur " + std::to_string(radius));
    }
}
}  // namespace

void showShaders(Node* page) {
    addShining(page);
    addBrushed(page);
    addBlurred(page);

    HSLSprite* pulsing = HSLSprite::createWithSpriteFrameName("TopInfoNode/heart.png");
    addNamed(page, pulsing, {620, 110}, "lights up");
    pulsing->runHighLightEffect(1, 0.5f);
}
