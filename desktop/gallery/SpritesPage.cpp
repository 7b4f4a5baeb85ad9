#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/actions/Actions.h"
#include "engine/render/ProgramCache.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/ProgressTimer.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {
void addPictures(Node* page) {
    const char* jewel = "TopInfoNode/jewel.png";
    addNamed(page, createPicture(jewel), {80, 370}, "as drawn");

    Sprite* turning = createPicture("TopInfoNode/coin.png");
    turning->run(Forever::create(RotateBy::create(4, 360)));
    addNamed(page, turning, {190, 370}, "turning");

    Sprite* flipped = createPicture("TopInfoNode/btn_plus.png");
    flipped->setFlippedX(true);
    flipped->setScaleX(2);
    addNamed(page, flipped, {300, 370}, "flipped, twice as wide");

    Sprite* tinted = createPicture(jewel);
    tinted->setColor({255, 140, 140});
    addNamed(page, tinted, {420, 370}, "tinted");

    Sprite* grey = createPicture(jewel);
    grey->setProgram(ProgramCache::get(ProgramCache::kSpriteGrey));
    addNamed(page, grey, {520, 370}, "grey");

    Sprite* behind = createPicture("TopInfoNode/coin.png");
    Sprite* front = createPicture("TopInfoNode/heart.png");
    behind->setPosition({12, 16});
    front->addChild(behind, -1);
    addNamed(page, front, {630, 370}, "child behind its parent");
}

void addBlending(Node* page) {
    for (const Blend blend : {Blend::Normal, Blend::Additive}) {
        const float x = blend == Blend::Normal ? 80 : 220;
        addNamed(page, createPicture("TopInfoNode/heart.png"), {x, 250}, blend == Blend::Normal ? "normal" : "additive");
        Sprite* light = createPicture("TopInfoNode/bling.png");
        light->setScale(1.6f);
        light->setBlend(blend);
        light->setPosition({x, 250});
        page->addChild(light);
    }
    Node* group = Node::create();
    group->setCascadesOpacity(true);
    for (int i = 0; i < 4; ++i) {
        Sprite* member = createPicture("TopInfoNode/coin.png");
        member->setX(i * 30.0f);
        group->addChild(member);
    }
    group->run(Forever::create(Sequence::create({FadeTo::create(1, 40), FadeTo::create(1, 255)})));
    addNamed(page, group, {360, 250}, "fading together");
}

void addStretched(Node* page) {
    if (auto* button = NineSliceSprite::createWithSpriteFrameName("AlertBase/btn_green_small.png")) {
        button->run(Forever::create(Sequence::create(
            {ResizeTo::create(1.5f, {300, 50}), ResizeTo::create(1.5f, {80, 90})})));
        addNamed(page, button, {200, 110}, "nine slices");
    }
    const std::pair<ProgressTimer::Kind, const char*> kinds[] = {
        {ProgressTimer::Kind::Bar, "TopInfoNode/Screw/progress.png"},
        {ProgressTimer::Kind::Radial, "AlertBase/btn_close.png"},
    };
    float x = 480;
    for (const auto& [kind, picture] : kinds) {
        ProgressTimer* timer = ProgressTimer::create(createPicture(picture), kind);
        if (!timer) continue;
        timer->run(Forever::create(ValueTo::create(3, 0, 100, [timer](float value) { timer->setPercentage(value); })));
        addNamed(page, timer, {x, 110}, kind == ProgressTimer::Kind::Bar ? "bar" : "round gauge");
        x += 150;
    }
}
}  // namespace

void showSprites(Node* page) {
    addPictures(page);
    addBlending(page);
    addStretched(page);
}
