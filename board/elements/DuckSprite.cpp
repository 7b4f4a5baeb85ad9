#include "board/elements/DuckSprite.h"

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Duck.h"

DuckSprite* DuckSprite::create(DuckData* data) { return createElement<DuckSprite>(data); }

DuckSprite* DuckSprite::createAMirrorSprite() { return create(getDuckData()); }

DuckData* DuckSprite::getDuckData() const { return dynamic_cast<DuckData*>(getElementData()); }

void DuckSprite::collect() {
    if (!isAtRest()) return;
    DuckData* data = getDuckData();
    setIsLock(true);
    data->setCanSpreadWater(true);
    data->setElementStatus(kElementStatusClearing);
    showsEffect = !offerToGoals(data->getClearDelay());
    runHit(data->getClearDelay(), {callRefresh(), callDidClear()});
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void DuckSprite::willClear() {
    ClearableSprite::willClear();
    if (showsEffect) playEffect(kAnimationDuckClear);
    showsEffect = false;
}
