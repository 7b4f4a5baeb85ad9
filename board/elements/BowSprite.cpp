#include "board/elements/BowSprite.h"

#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Bow.h"

using namespace engine;

static constexpr int kHitTag = 240124;
static constexpr float kDisappearTime = 0.1f;

BowSprite* BowSprite::create(BowData* data) { return createElement<BowSprite>(data); }

bool BowSprite::init(BowData* data) {
    return data && initWithLinks(data, data->getAllLinkedPos(), "GameElement/Bow/line.png");
}

BowSprite* BowSprite::createAMirrorSprite() { return create(getBowData()); }

BowData* BowSprite::getBowData() const { return dynamic_cast<BowData*>(getElementData()); }

void BowSprite::refreshSprite() { showFigure(kAnimationBow, "Wait" + std::to_string(getBowData()->getBowLevel())); }

void BowSprite::clear() {
    if (!canClearNow()) return;
    BowData* data = getBowData();
    const float delay = data->getClearDelay();
    setIsLock(true);
    data->setElementStatus(kElementStatusClearing);
    offerToGoals(delay);
    if (data->getBowLevel() > 1) {
        data->setElementStatus(kElementStatusHit);
        data->setBowLevel(data->getBowLevel() - 1);
        runHit(delay, {Delay::create(0.667f), callRefresh(), callDidClear()})->setTag(kHitTag);
    } else {
        runHit(delay, {Delay::create(kDisappearTime), callDidClear()});
    }
    notifyBeginClear();
}

void BowSprite::additionalClear(float delay) {
    BowData* data = getBowData();
    if (!findAction(kHitTag)) return;
    if (data->getBowLevel() > 1) return data->setBowLevel(data->getBowLevel() - 1);
    stopAction(kHitTag);
    data->setElementStatus(kElementStatusClearing);
    offerToGoals(delay);
    copyClearGroup();
    runHit(delay, {Delay::create(kDisappearTime), callDidClear()});
    notifyBeginClear();
}

void BowSprite::clearCompletely() {
    if (canClearNow()) runCompleteClear();
}

void BowSprite::clearAllCauseLinkedBow() {
    stopAction(kHitTag);
    runCompleteClear();
}

void BowSprite::runCompleteClear() {
    BowData* data = getBowData();
    setIsLock(true);
    data->setElementStatus(kElementStatusClearing);
    setplayCompleteClear(true);
    setPlayCompleteClearAniLevel(data->getBowLevel());
    data->setBowLevel(1);                                   // goals count only the last level (`countsNow`)
    offerToGoals(data->getClearDelay());
    runHit(data->getClearDelay(), {Delay::create(kDisappearTime), callDidClear()});
    notifyBeginClear();
}

void BowSprite::willClear() {
    LinkedSprite::willClear();
    const BowData* data = getBowData();
    SkeletonAnimation* figure = getPictureSkeleton();
    if (getplayCompleteClear() || data->getElementStatus() == kElementStatusClearing) playEffect(kAnimationBow, this);
    else if (figure) figure->play("ClearLv" + std::to_string(data->getBowLevel() + 1), false);
}
