#include "board/elements/LipstickBoxSprite.h"

#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/elements/LipstickBox.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

LipstickBoxSprite* LipstickBoxSprite::create(LipstickBoxData* data) { return createElement<LipstickBoxSprite>(data); }

LipstickBoxSprite* LipstickBoxSprite::createAMirrorSprite() { return create(getLipstickBoxData()); }

LipstickBoxData* LipstickBoxSprite::getLipstickBoxData() const { return dynamic_cast<LipstickBoxData*>(getElementData()); }

void LipstickBoxSprite::refreshSprite() {
    ElementSprite::refreshSprite();
    if (lipsticks.empty()) {
        for (int i = 1; i <= 9; ++i) {
            Sprite* lipstick = SpriteUtil::createWithSpriteFrameName("GameElement/LipstickBox/lipstick.png");
            lipstick->setPosition(px(static_cast<float>(77 + 92 * (i % 3)), static_cast<float>(293 - 80 * ((i - 1) / 3))));
            m_contentNode->addChild(lipstick);
            lipsticks.set(i, lipstick);
        }
    }
    const LipstickBoxData* data = getLipstickBoxData();
    for (const auto& [number, lipstick] : lipsticks) {
        lipstick->setVisible(!data->getIsClosed() && number <= data->getLipstickCount());
    }
}

Vec2 LipstickBoxSprite::getLipstickPosInWorld(int number) const {
    const Sprite* lipstick = lipsticks.at(number);
    return lipstick ? m_contentNode->toWorld(lipstick->getPosition()) : Vec2();
}

void LipstickBoxSprite::playDropAni(int number, bool withEffect, float delay) {
    Sprite* lipstick = lipsticks.at(number);
    if (!lipstick) return;
    run(Sequence::create({Delay::create(delay), Call::create([this, lipstick, number, withEffect] {
                              lipstick->setVisible(false);
                              if (!withEffect) return;
                              const Vec2 place = getLipstickPosInWorld(number);
                              AnimationController::sharedInstance()->playSpineAnimation(kAnimationLipstickDrop, place, nullptr);
                          })}));
}

void LipstickBoxSprite::open() {
    LipstickBoxData* data = getLipstickBoxData();
    data->setElementStatus(kElementStatusHit);
    data->setIsClosed(false);
    isOpening = true;
    runHit(data->getClearDelay(), {Delay::create(0.1f / kGameSpeedScale), callRefresh(), callDidClear()});
}

void LipstickBoxSprite::clear() {
    if (!canClearNow()) return;
    LipstickBoxData* data = getLipstickBoxData();
    beginClearWithoutWater(data->getClearDelay());
    if (data->getIsClosed()) {
        open();
    } else {
        if (data->getLipstickCount() > 0) data->setLipstickCount(data->getLipstickCount() - 1);
        addHit({data->getClearDelay()});
        if (data->getLipstickCount() > 0) data->setElementStatus(kElementStatusHit);
    }
    notifyBeginClear();
}

void LipstickBoxSprite::additionalClear(float delay) {
    if (!takesHits()) return;
    addHit({delay});
    LipstickBoxData* data = getLipstickBoxData();
    const int count = data->getLipstickCount();
    if (count < 1) return;
    offerToGoals(delay);
    data->setLipstickCount(count - 1);
    if (count > 1) return;
    data->setElementStatus(kElementStatusClearing);
    copyClearGroup();
}

float LipstickBoxSprite::finishHits() {
    if (getElementData()->getElementStatus() == kElementStatusClearing) {
        playEffect(kAnimationLipstickHit);
        if (!isShaking) {
            run(Sequence::create({MoveBy::create(0.06f / kGameSpeedScale, px(0, 18)), MoveBy::create(0.06f, px(0, -18))}));
        }
    }
    return 0.1f / kGameSpeedScale;
}

void LipstickBoxSprite::willClear() {
    ContainerSprite::willClear();
    if (isOpening) playEffect(kAnimationLipstickClear);
    else shake(lipsticks);
    isOpening = false;
}
