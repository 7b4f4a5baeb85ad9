#include "board/elements/PinataSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Pinata.h"

using namespace engine;

static constexpr int kHitTag = 230906;

PinataSprite* PinataSprite::create(PinataData* data) { return createElement<PinataSprite>(data); }

PinataSprite* PinataSprite::createAMirrorSprite() { return create(getPinataData()); }

PinataData* PinataSprite::getPinataData() const { return dynamic_cast<PinataData*>(getElementData()); }

void PinataSprite::refreshSprite() { showFigure(kAnimationPinata, "Wait" + std::to_string(getPinataData()->getPinataLevel())); }

void PinataSprite::swing() { showFigure(kAnimationPinata, "Active"); }

void PinataSprite::clear() {
    if (!canClearNow()) return;
    PinataData* data = getPinataData();
    beginClearWithoutWater(data->getClearDelay());
    if (data->getPinataLevel() < 2) {
        runHit(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setPinataLevel(data->getPinataLevel() - 1);
        runHit(data->getClearDelay())->setTag(kHitTag);
    }
    notifyBeginClear();
}

void PinataSprite::clearCompletely() {
    if (!canClearNow()) return;
    getPinataData()->setPinataLevel(1);
    beginClearWithoutWater(getPinataData()->getClearDelay());
    runHit(getPinataData()->getClearDelay());
    notifyBeginClear();
}

void PinataSprite::willClear() {
    if (getElementData()->getElementStatus() == kElementStatusHit) {
        ClearableSprite::willClear();
        playEffect(kAnimationPinata, this);
        playLevelLoss("Clear" + std::to_string(getPinataData()->getPinataLevel() + 1));
    } else {
        swing();
        ClearableSprite::willClear();                       // comes last, because it may call `finishFly` at once
    }
}

void PinataSprite::additionalClear(float delay) {
    PinataData* data = getPinataData();
    if (findAction(kHitTag)) {
        if (data->getPinataLevel() > 1) return data->setPinataLevel(data->getPinataLevel() - 1);
        stopAction(kHitTag);
        beginClearWithoutWater(delay);
        runHit(delay);
        return;
    }
    const SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || data->getElementStatus() != kElementStatusHit) return;
    if (figure->getPlaying() == "Clear3" && data->getPinataLevel() == 2) {
        data->setPinataLevel(1);
        playLevelLoss("Clear2");
    } else if (figure->getPlaying() == "Clear2" && data->getPinataLevel() == 1) {
        data->setElementStatus(kElementStatusClearing);
        willClear();
    }
}

void PinataSprite::finishFly() {
    playEffect(kAnimationPinata, this);
    run(Sequence::create({ScaleTo::create(kHalfCommonDisappearTime, 1.05f), ScaleTo::create(kHalfCommonDisappearTime, 0),
                          callDidClear()}));
}
