#include "board/elements/PhonographSprite.h"

#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Phonograph.h"
#include "services/sound/SoundManager.h"

using namespace engine;

static constexpr int kDiscTag = 1216;

PhonographSprite* PhonographSprite::create(PhonographData* data) { return createElement<PhonographSprite>(data); }

PhonographSprite* PhonographSprite::createAMirrorSprite() { return create(getPhonographData()); }

PhonographData* PhonographSprite::getPhonographData() const { return dynamic_cast<PhonographData*>(getElementData()); }

void PhonographSprite::refreshSprite() {
    showFigure(kAnimationPhonograph, "Wait");
    refreshLock();
}

void PhonographSprite::giveDisc() {
    PhonographData* data = getPhonographData();
    data->setCollectDelay(data->getCollectDelay() + 0.1f / kGameSpeedScale);
    offerToGoals(data->getClearDelay());
    runHit(data->getClearDelay(), {Delay::create(0.56f / kGameSpeedScale), callRefresh(), callDidClear()})->setTag(kDiscTag);
}

void PhonographSprite::clear() {
    if (!canClearNow()) return;
    PhonographData* data = getPhonographData();
    setIsLock(true);
    copyClearBy();
    data->setElementStatus(kElementStatusHit);
    if (data->getLockLevel() < 1) {
        giveDisc();
    } else {
        data->setLockLevel(data->getLockLevel() - 1);
        data->setCanSpreadWater(false);
        m_isLockCleared = true;
        const float pause = data->getLockLevel() > 0 ? kClearLockEffectDelay : 0;
        runHit(data->getClearDelay(), {callRefresh(), Delay::create(pause), callDidClear()})->setTag(kLockClearTag);
    }
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void PhonographSprite::additionalClear(float delay) {
    PhonographData* data = getPhonographData();
    if (findAction(kLockClearTag)) {
        offerToGoals(data->getLockLevel() > 0 ? delay : data->getClearDelay());
        if (data->getLockLevel() > 0) data->setLockLevel(data->getLockLevel() - 1);
    } else if (findAction(kDiscTag)) {
        stopAction(kDiscTag);
        giveDisc();
    }
}

void PhonographSprite::willClear() {
    if (m_isLockCleared) return ClearableSprite::willClear();
    SoundManager::playEffect(kSoundElementDisc);
    if (SkeletonAnimation* figure = getPictureSkeleton()) figure->play("Clear", false);
}
