#include "board/elements/RingBoxSprite.h"

#include <algorithm>

#include "board/rules/BoardTimes.h"
#include "board/sprites/ElementSpriteCreator.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "level/model/elements/RingBox.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

enum { kHitTag = 6165, kInsideJitterTag = 230913 };
static constexpr float kOpeningTime = 0.4f;

RingBoxSprite* RingBoxSprite::create(RingBoxData* data) { return createElement<RingBoxSprite>(data); }

RingBoxSprite* RingBoxSprite::createAMirrorSprite() { return create(getRingBoxData()); }

RingBoxData* RingBoxSprite::getRingBoxData() const { return dynamic_cast<RingBoxData*>(getElementData()); }

void RingBoxSprite::refreshSprite() {
    const RingBoxData* data = getRingBoxData();
    const std::string level = std::to_string(data->getRingBoxLevel());
    if (data->getIsBarrier()) refreshBarrier();
    else showFigure(kAnimationRingBox, "Wait" + (data->getRingBoxLevel() > 1 ? level : data->getHasRing() ? "1Ring" : "1"));
}

void RingBoxSprite::refreshBarrier() {
    const RingBoxData* data = getRingBoxData();
    const Vec2 middle = m_contentNode->getContentSize().getMiddle();
    showFigure(kAnimationFrozen, "Wait" + std::to_string(data->getRingBoxLevel()));
    if (data->getElementInside()) {
        if (inside) inside->removeFromParent();
        inside = ElementSpriteCreator::createElementSprite(data->getElementInside());
        if (inside) {
            inside->setPosition(middle);
            m_contentNode->addChild(inside, -1);
        }
    }
    const bool isThin = data->getRingBoxLevel() == 1;
    if (isThin && !barrierBack) {
        barrierBack = SpriteUtil::createWithSpriteFrameName("GameElement/Barrier/barrier_back.png");
        barrierBack->setPosition(middle);
        m_contentNode->addChild(barrierBack, -2);
    }
    if (barrierBack) barrierBack->setVisible(isThin);
}

void RingBoxSprite::beginOpening(float delay) {
    RingBoxData* data = getRingBoxData();
    setIsLock(true);
    copyClearGroup();
    data->setElementStatus(kElementStatusClearing);
    isNotCollected = !offerToGoals(delay);
}

void RingBoxSprite::runOpening(float delay, int tag) {
    runHit(delay, {Delay::create(kOpeningTime / kGameSpeedScale), callDidClear()})->setTag(tag);
}

// The ring comes out of the box before it flies.
static void delayRing(RingBoxData* data) {
    if (!data->getIsBarrier()) data->setCollectDelay(data->getCollectDelay() + 0.75f / kGameSpeedScale);
}

void RingBoxSprite::clear() {
    if (!canClearNow()) return;
    RingBoxData* data = getRingBoxData();
    delayRing(data);
    beginOpening(data->getClearDelay());
    if (data->getRingBoxLevel() < 2) {
        runOpening(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setRingBoxLevel(data->getRingBoxLevel() - 1);
        runOpening(data->getClearDelay(), kHitTag);
    }
    notifyBeginClear();
}

void RingBoxSprite::additionalClear(float delay) {
    RingBoxData* data = getRingBoxData();
    const Action* hit = findAction(kHitTag);
    if (!hit) return;
    if (data->getRingBoxLevel() > 1) return data->setRingBoxLevel(data->getRingBoxLevel() - 1);
    const float later = std::max(delay, data->getClearDelay() + kOpeningTime - hit->getElapsed());
    stopAction(kHitTag);
    beginOpening(later);
    runOpening(later);
}

void RingBoxSprite::clearCompletely() {
    if (!canClearNow()) return;
    RingBoxData* data = getRingBoxData();
    data->setRingBoxLevel(1);                               // goals count only the last level (`countsNow`)
    data->setIsClearCompletely(true);
    delayRing(data);
    beginOpening(data->getClearDelay());
    runOpening(data->getClearDelay());
    notifyBeginClear();
}

std::string RingBoxSprite::getHitClip() const {
    const RingBoxData* data = getRingBoxData();
    const bool opens = data->getElementStatus() == kElementStatusClearing;
    if (data->getIsBarrier()) return opens ? "Clear1" : "Clear2";
    if (opens) return data->getHasRing() ? "Drop" : "Clear1";
    if (data->getRingBoxLevel() == 1) return data->getHasRing() ? "Clear2Ring" : "Clear2";
    return "Clear" + std::to_string(data->getRingBoxLevel() + 1);
}

void RingBoxSprite::willClear() {
    ClearableSprite::willClear();
    const RingBoxData* data = getRingBoxData();
    const bool opens = data->getElementStatus() == kElementStatusClearing;
    if (opens && barrierBack) barrierBack->setVisible(false);
    if (opens && !data->getIsBarrier() && data->getHasRing() && !isNotCollected) {
        m_pictureNode->setVisible(false);
        playEffect(kAnimationRingBox);
    } else if (SkeletonAnimation* figure = getPictureSkeleton()) {
        figure->play(getHitClip(), false);                  // the last picture of the clip stays
    }
}

void RingBoxSprite::playClearBySameLight(bool withChange) {
    ClearableSprite::playClearBySameLight(withChange);
    if (!inside || inside->findAction(kInsideJitterTag)) return;
    inside->run(Forever::create(createJitter()))->setTag(kInsideJitterTag);
}

void RingBoxSprite::playClearBySameLightDis() {
    ClearableSprite::playClearBySameLightDis();
    if (!inside || !inside->findAction(kInsideJitterTag)) return;
    inside->stopAction(kInsideJitterTag);
    inside->setPosition(m_contentNode->getContentSize().getMiddle());
}
