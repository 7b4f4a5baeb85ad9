#include "board/elements/TyreSprite.h"

#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Tyre.h"

using namespace engine;

static constexpr int kHitTag = 6164;

TyreSprite* TyreSprite::create(TyreData* data) { return createElement<TyreSprite>(data); }

TyreSprite* TyreSprite::createAMirrorSprite() { return create(getTyreData()); }

TyreData* TyreSprite::getTyreData() const { return dynamic_cast<TyreData*>(getElementData()); }

void TyreSprite::refreshSprite() {
    const TyreData* data = getTyreData();
    SkeletonAnimation* figure = showFigure(kAnimationTyre, "Wait" + std::to_string(data->getTyreLevel()));
    if (figure) figure->setSkin(ElementData::getColorName(data->getElementColor()));
    refreshLock();
}

// Takes the top tyre off the stack.
void TyreSprite::hitTyre(float delay) {
    TyreData* data = getTyreData();
    if (data->getTyreLevel() < 2) {
        runHit(delay);
        return;
    }
    data->setElementStatus(kElementStatusHit);
    data->setTyreLevel(data->getTyreLevel() - 1);
    runHit(delay)->setTag(kHitTag);
}

void TyreSprite::clear() {
    if (!canClearNow()) return;
    const float delay = getTyreData()->getClearDelay();
    beginClearWithoutWater(delay);
    if (!breakLock(delay) && !breakWrapper(delay)) hitTyre(delay);
    notifyBeginClear();
}

void TyreSprite::playFall() { playEffect(kAnimationTyre, this); }

void TyreSprite::playLast() {
    if (SkeletonAnimation* figure = getPictureSkeleton()) {
        figure->setCompleteListener(nullptr);
        figure->play("Clear1", false);
    }
    run(Sequence::create({Delay::create(0.1f), callDidClear()}));
}

void TyreSprite::willClear() {
    const ElementStatus status = getElementData()->getElementStatus();
    if (!findAction(kLockClearTag) && !m_isWrapperCleared) {
        playFall();
        if (status == kElementStatusHit) playLevelLoss("Clear" + std::to_string(getTyreData()->getTyreLevel() + 1));
        else playLast();
    }
    ClearableSprite::willClear();
}

// A hit on the tyres while the lock breaks. The lock still disappears at its own time.
void TyreSprite::hitDuringLock(float delay) {
    TyreData* data = getTyreData();
    const Action* lock = findAction(kLockClearTag);
    const float untilBreak = data->getClearDelay() - lock->getElapsed();
    if (!hitThroughLock(delay)) return;
    if (untilBreak > 0) {
        run(Sequence::create({Delay::create(untilBreak), Call::create([this] { ClearableSprite::willClear(); })}));
    }
    if (data->getTyreLevel() > 1) data->setCanSpreadWater(false);
    hitTyre(delay);
}

void TyreSprite::additionalClear(float delay) {
    TyreData* data = getTyreData();
    if (findAction(kLockClearTag)) return hitDuringLock(delay);
    if (findAction(kHitTag)) {
        if (data->getTyreLevel() > 1) return data->setTyreLevel(data->getTyreLevel() - 1);
        stopAction(kHitTag);
        beginClear(delay);
        runHit(delay);
        return;
    }
    const SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || data->getElementStatus() != kElementStatusHit) return;
    if (figure->getPlaying() == "Clear3" && data->getTyreLevel() == 2) {
        data->setTyreLevel(1);
        playFall();
        playLevelLoss("Clear2");
    } else if (figure->getPlaying() == "Clear2" && data->getTyreLevel() == 1) {
        beginClear(delay);
        playFall();
        playLast();
        ClearableSprite::willClear();
    }
}

void TyreSprite::clearCompletely() {
    if (!canClearNow()) return;
    getTyreData()->setTyreLevel(1);                         // goals count only the last level (`countsNow`)
    beginCompleteClear();
    runHit(getTyreData()->getClearDelay());
    notifyBeginClear();
}
