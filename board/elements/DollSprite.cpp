#include "board/elements/DollSprite.h"

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Doll.h"

DollSprite* DollSprite::create(DollData* data) { return createElement<DollSprite>(data); }

DollSprite* DollSprite::createAMirrorSprite() { return create(getDollData()); }

DollData* DollSprite::getDollData() const { return dynamic_cast<DollData*>(getElementData()); }

void DollSprite::leave() {
    beginClear(getDollData()->getClearDelay());
    runHit(getDollData()->getClearDelay(), {callRefresh(), callDidClear()});
}

void DollSprite::collect() {
    if (!isAtRest()) return;
    leave();
    notifyBeginClear();
}

void DollSprite::clear() {
    if (!canClearNow()) return;
    if (getDollData()->getLockLevel() < 1) {
        leave();
    } else {
        setIsLock(true);
        copyClearBy();
        breakLock(getDollData()->getClearDelay());
    }
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void DollSprite::additionalClear(float delay) {
    if (getDollData()->getLockLevel() > 0) hitThroughLock(delay);
}
