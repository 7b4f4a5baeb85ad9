#include "board/elements/FridgeSprite.h"

#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/Fridge.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

enum { kLowerShelfZ = 1, kFloorZ = 2, kUpperShelfZ = 3, kFrontZ = 4 };

FridgeSprite* FridgeSprite::create(FridgeData* data) { return createElement<FridgeSprite>(data); }

FridgeSprite* FridgeSprite::createAMirrorSprite() { return create(getFridgeData()); }

FridgeData* FridgeSprite::getFridgeData() const { return dynamic_cast<FridgeData*>(getElementData()); }

Vec2 FridgeSprite::getCokePos(int number) const {
    const int column = (number - 1) % 3, shelf = (number - 1) / 3;
    return px(static_cast<float>(72 + 84 * column), static_cast<float>(92 + 136 * shelf));
}

Vec2 FridgeSprite::getCokePosInWorld(int number) const { return m_contentNode->toWorld(getCokePos(number)); }

void FridgeSprite::refreshSprite() {
    ElementSprite::refreshSprite();
    const std::string colors = getFridgeData()->getCokesColor();
    const int count = static_cast<int>(colors.size());
    const auto add = [this](const std::string& frame, const Vec2& place, int z) {
        Sprite* picture = SpriteUtil::createWithSpriteFrameName("GameElement/Fridge/" + frame + ".png");
        picture->setPosition(place);
        m_contentNode->addChild(picture, z);
        return picture;
    };
    if (bottles.empty()) {
        const float tile = ConstantRes::getTileSize();
        add("fridge_floor", {tile, tile}, kFloorZ);
        add("fridge_front", {tile, tile}, kFrontZ);
        for (int i = 1; i <= count; ++i) {
            bottles.set(i, add("coke_" + colors.substr(i - 1, 1), getCokePos(i), i <= 3 ? kLowerShelfZ : kUpperShelfZ));
        }
    }
    for (const auto& [number, bottle] : bottles) bottle->setVisible(number <= count && colors[number - 1] != '0');
}

void FridgeSprite::takeBottle(float delay, ElementColor color) {
    FridgeData* data = getFridgeData();
    const int number = data->clearWithColor(color) + 1;
    addHit({delay, number, data->getJustClearColor(), offerToGoals(delay)});
}

void FridgeSprite::clear() {
    FridgeData* data = getFridgeData();
    const ElementColor color = getColorOfHit();
    if (!canClearNow() || data->getCurrentCokes() < 1 || (color > kElementColorNone && !data->canMatchColor(color))) return;
    setIsLock(true);
    copyClearGroup();
    takeBottle(data->getClearDelay(), color);
    data->setElementStatus(data->getCurrentCokes() > 0 ? kElementStatusHit : kElementStatusClearing);
    notifyBeginClear();
}

void FridgeSprite::additionalClear(float delay, ElementColor color) {
    FridgeData* data = getFridgeData();
    if (!takesHits() || data->getCurrentCokes() < 1 || (color > kElementColorNone && !data->canMatchColor(color))) return;
    takeBottle(delay, color);
    if (data->getCurrentCokes() > 0) return;
    data->setElementStatus(kElementStatusClearing);
    copyClearGroup();
}

// A bottle that a goal has taken already flies there, so only other bottles break.
void FridgeSprite::showHit(const Hit& hit) {
    Sprite* bottle = bottles.at(hit.piece);
    if (!bottle) return;
    if (!hit.isCollected) {
        setWillClearCokeColor(ElementData::getColorName(hit.color));
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationFridgeBottle, getCokePosInWorld(hit.piece), this);
    }
    bottle->setVisible(false);
}

float FridgeSprite::finishHits() {
    if (getElementData()->getElementStatus() != kElementStatusClearing) return 0.6f / kGameSpeedScale;
    playEffect(kAnimationFridge);
    hideSoon();
    return 0.1f / kGameSpeedScale;
}

void FridgeSprite::willClear() {
    ContainerSprite::willClear();
    shake(bottles);
}
