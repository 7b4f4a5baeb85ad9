#include "desktop/gallery/Pieces.h"
#include "desktop/gallery/toolkit/ToolkitPages.h"
#include <algorithm>

#include "engine/render/ProgramState.h"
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

// From every side and corner.
void addBrushed(Node* page) {
    for (int i = 0; i < 8; ++i) {
        Sprite* sprite = createPicture(kFrame);
        ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kBrush);
        const float degrees = i * 45.0f;
        LMShaders::getInstance()->updateBrush(degrees, 0, 2, 1, state);
        sprite->setProgramState(state);
        sprite->schedule("brush", 0, [state, degrees, elapsed = 0.0f](float dt) mutable {
            elapsed = elapsed > 2.5f ? 0 : elapsed + dt;
            LMShaders::getInstance()->updateBrush(degrees, std::min(elapsed, 2.0f), 2, 1, state);
        });
        addNamed(page, sprite, {60.0f + 90 * i, 240}, std::to_string(i * 45));
    }
}

void addBlurred(Node* page) {
    for (const int radius : {1, 4, 8}) {
        Sprite* sprite = createPicture("TopInfoNode/coin.png");
        ProgramState* state = LMShaders::getInstance()->createShader(LMShaders::kBlur);
        LMShaders::getInstance()->updateBlur(Vec2(1.0f / 1024), radius, radius / 2.0f, state);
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
