#include "board/elements/CloudSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Cloud.h"

using namespace engine;

static constexpr int kHitTag = 24902;

CloudSprite* CloudSprite::create(CloudData* data) { return createElement<CloudSprite>(data); }

CloudSprite* CloudSprite::createAMirrorSprite() { return create(getCloudData()); }

CloudData* CloudSprite::getCloudData() const { return dynamic_cast<CloudData*>(getElementData()); }

void CloudSprite::disperse(float delay) {
    runHit(delay, {callRefresh(), Delay::create(2 * kHalfCommonDisappearTime), callDidClear()});
}

// Replaces a running hit, which only takes a level, by one that clears the cloud.
void CloudSprite::disperseInstead(float delay) {
    stopAction(kHitTag);
    getElementData()->setElementStatus(kElementStatusClearing);
    offerToGoals(delay);
    copyClearGroup();
    disperse(delay);
}

void CloudSprite::clear() {
    if (!canClearNow()) return;
    CloudData* data = getCloudData();
    beginClearWithoutWater(data->getClearDelay());
    if (data->getCloudLevel() < 2) {
        disperse(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setCloudLevel(data->getCloudLevel() - 1);
        runHit(data->getClearDelay(), {callRefresh(), callDidClear()})->setTag(kHitTag);
    }
    notifyBeginClear();
}

void CloudSprite::clearCompletely() {
    if (!canClearNow()) return;
    getCloudData()->setCloudLevel(1);
    beginClearWithoutWater(getCloudData()->getClearDelay());
    disperse(getCloudData()->getClearDelay());
    notifyBeginClear();
}

void CloudSprite::additionalClear(float delay) {
    CloudData* data = getCloudData();
    if (!findAction(kHitTag)) return;
    if (data->getCloudLevel() > 1) data->setCloudLevel(data->getCloudLevel() - 1);
    else disperseInstead(delay);
}

void CloudSprite::additionalClearCompletely(float delay) {
    if (!findAction(kHitTag)) return;
    getCloudData()->setCloudLevel(1);
    disperseInstead(delay);
}
