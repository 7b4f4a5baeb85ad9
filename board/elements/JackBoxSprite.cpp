#include "board/elements/JackBoxSprite.h"

#include <algorithm>

#include "board/effects/AnimationController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "framework/resolution/Px.h"
#include "level/model/elements/JackBox.h"

using namespace engine;

static constexpr int kHitTag = 240319;

JackBoxSprite* JackBoxSprite::create(JackBoxData* data) { return createElement<JackBoxSprite>(data); }

JackBoxSprite* JackBoxSprite::createAMirrorSprite() { return create(getJackBoxData()); }

JackBoxData* JackBoxSprite::getJackBoxData() const { return dynamic_cast<JackBoxData*>(getElementData()); }

void JackBoxSprite::refreshSprite() {
    const bool isNew = !m_pictureNode;
    showFigure(kAnimationJackBox, "Wait" + std::to_string(std::max(getJackBoxData()->getCurrentLevel(), 1) + 1));
    if (!isNew) return;
    const Direction direction = getJackBoxData()->getDirection();
    if (direction == kDirectionDown || direction == kDirectionLeft) m_pictureNode->setScaleY(-1);
    if (direction == kDirectionLeft || direction == kDirectionRight) m_pictureNode->setRotation(90);
}

void JackBoxSprite::takeLevel() {
    copyClearBy();
    getElementData()->setElementStatus(kElementStatusHit);
    getJackBoxData()->setCurrentLevel(getJackBoxData()->getCurrentLevel() - 1);
}

void JackBoxSprite::clear() {
    if (!canClearNow()) return;
    setIsLock(true);
    takeLevel();
    runHit(getJackBoxData()->getClearDelay())->setTag(kHitTag);
    notifyBeginClear();
}

void JackBoxSprite::additionalClear(float) {
    if (!findAction(kHitTag) || getJackBoxData()->getCurrentLevel() < 1) return;
    stopAction(kHitTag);
    // The clip of the previous hit may still be playing. It must not end this one.
    if (SkeletonAnimation* figure = getPictureSkeleton()) figure->setCompleteListener(nullptr);
    takeLevel();
    runHit(getJackBoxData()->getClearDelay(), {Delay::create(0.1f), callRefresh(), callDidClear()})->setTag(kHitTag);
}

Vec2 JackBoxSprite::getCoverPoint() const {
    const Vec2 centre = getContentSize().getMiddle();
    const float step = px(60);
    switch (getJackBoxData()->getDirection()) {
        case kDirectionDown: return centre - Vec2(0, 2 * step);
        case kDirectionLeft: return centre - Vec2(step, step);
        case kDirectionRight: return centre + Vec2(step, -step);
        default: return centre;
    }
}

void JackBoxSprite::willClear() {
    ClearableSprite::willClear();
    const int level = getJackBoxData()->getCurrentLevel();
    playLevelLoss("Clear" + std::to_string(level + 2));
    if (level != 2) return;                                 // the first hit throws the cover off
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationJackBox, toWorld(getCoverPoint()), this);
}
