#include "board/elements/FireworkSprite.h"

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Firework.h"

using namespace engine;

static constexpr int kHitTag = 231116;
static constexpr float kFlashTime = 0.83f;                  // how long it flashes before it fades or flies to a goal

FireworkSprite* FireworkSprite::create(FireworkData* data) { return createElement<FireworkSprite>(data); }

FireworkSprite* FireworkSprite::createAMirrorSprite() { return create(getFireworkData()); }

FireworkData* FireworkSprite::getFireworkData() const { return dynamic_cast<FireworkData*>(getElementData()); }

void FireworkSprite::refreshSprite() {
    const FireworkData* data = getFireworkData();
    SkeletonAnimation* figure = showFigure(kAnimationFirework, "Wait" + std::to_string(4 - data->getFireworkLevel()));
    if (figure) figure->setSkin(ElementData::getColorName(data->getElementColor()));
    refreshLock();
}

// Takes a level; the last one sets the firework off.
void FireworkSprite::charge(float delay) {
    FireworkData* data = getFireworkData();
    if (data->getFireworkLevel() < 2) {
        runHit(delay);
        return;
    }
    data->setElementStatus(kElementStatusHit);
    data->setFireworkLevel(data->getFireworkLevel() - 1);
    data->setCanSpreadWater(false);
    runHit(delay)->setTag(kHitTag);
}

void FireworkSprite::clear() {
    if (!canClearNow()) return;
    const float delay = getFireworkData()->getClearDelay();
    getFireworkData()->setCollectDelay(kFlashTime);
    beginClear(delay);
    if (!breakLock(delay)) charge(delay);
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void FireworkSprite::clearCompletely() {
    if (!canClearNow()) return;
    getFireworkData()->setFireworkLevel(1);                 // goals count only the last level (`countsNow`)
    beginCompleteClear(kFlashTime);
    runHit(getFireworkData()->getClearDelay());
    notifyBeginClear();
}

void FireworkSprite::playDisappear() {
    if (SkeletonAnimation* figure = getPictureSkeleton()) {
        figure->setCompleteListener(nullptr);
        figure->play("Disappear", false);
    }
    run(Sequence::create({Delay::create(kFlashTime), FadeTo::create(0.2f, 0), callDidClear()}));
}

void FireworkSprite::willClear() {
    const bool isHit = getElementData()->getElementStatus() == kElementStatusHit;
    if (!findAction(kLockClearTag) && isHit) {
        playEffect(kAnimationFirework, this);
        playLevelLoss("Clear" + std::to_string(getFireworkData()->getFireworkLevel() + 1));
    } else if (!isHit) {
        playDisappear();
    }
    ClearableSprite::willClear();
}

void FireworkSprite::additionalClear(float delay) {
    FireworkData* data = getFireworkData();
    if (findAction(kLockClearTag)) {
        data->setCollectDelay(kFlashTime);
        if (hitThroughLock(delay)) charge(delay);
        return;
    }
    if (findAction(kHitTag)) {
        if (data->getFireworkLevel() > 1) return data->setFireworkLevel(data->getFireworkLevel() - 1);
        stopAction(kHitTag);
        data->setCollectDelay(kFlashTime);
        beginClear(delay);
        runHit(delay);
        return;
    }
    const SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || data->getElementStatus() != kElementStatusHit) return;
    if (figure->getPlaying() == "Clear3" && data->getFireworkLevel() == 2) {
        data->setFireworkLevel(1);
        playEffect(kAnimationFirework, this);
        playLevelLoss("Clear2");
    } else if (figure->getPlaying() == "Clear2" && data->getFireworkLevel() == 1) {
        data->setCollectDelay(kFlashTime);
        beginClear(delay);
        willClear();
    }
}
