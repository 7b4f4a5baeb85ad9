#include "board/sprites/CandySprite.h"

#include <utility>

#include "board/effects/AnimationController.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Effect.h"
#include "services/sound/SoundManager.h"

using namespace engine;

CandySprite* CandySprite::create(CandyData* data) { return createElement<CandySprite>(data); }

CandySprite* CandySprite::createAMirrorSprite() { return create(getCandyData()); }

CandyData* CandySprite::getCandyData() const { return dynamic_cast<CandyData*>(getElementData()); }

void CandySprite::clear() {
    if (!canClearNow()) return;
    CandyData* data = getCandyData();
    const float delay = data->getClearDelay();
    beginClear(delay);
    const EffectType becomes = data->getWillEffectType();
    const bool locked = data->getLockLevel() >= 1, wrapped = data->getWrapperLevel() >= 1;
    if (becomes && (locked || !wrapped)) {
        data->setChangingEffect(becomes);
        data->setWillEffectType(kEffectNone);
    }
    if (!breakLock(delay) && !breakWrapper(delay)) {
        if (becomes) runToEffect(delay);
        else runRemoval(delay);
    }
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void CandySprite::runToEffect(float delay) {
    getElementData()->setElementStatus(kElementStatusToEffect);
    m_contentNode->run(Sequence::create(
        {Delay::create(delay), callWillClear(), ScaleTo::create(0.079f, 1.3f), ScaleTo::create(0.158f, 0.5f),
         Call::create([this] { refreshToWillChangeEffect(); }), Delay::create(0.0237f), ScaleTo::create(0.0395f, 1.45f),
         ScaleTo::create(0.0948f, 1), callDidClear()}));
}

void CandySprite::additionalClear(float delay) {
    if (hitThroughLock(delay)) runRemoval(delay);
}

void CandySprite::clearCompletely() {
    if (!beginCompleteClear()) return;
    runDisappear(getCandyData()->getClearDelay());
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void CandySprite::willClear() {
    auto* effects = AnimationController::sharedInstance();
    const ElementStatus status = getElementData()->getElementStatus();
    if (status == kElementStatusClearing && !getCandyData()->getClearToEffect()) {
        effects->playSpineAnimation(kAnimationCandyClear, getWorldCenter(), this);
    } else if (status == kElementStatusToEffect) {
        SoundManager::playEffect(kSoundCombine);
        effects->playSpineAnimation(kAnimationCreateSpecial, getWorldCenter(), nullptr);
    }
    ClearableSprite::willClear();
}

void CandySprite::refreshToWillChangeEffect() { setPicture(EffectData::getFrameName(getCandyData()->getChangingEffect())); }

void CandySprite::showClearBySameElementLight() {
    setPicture("GameElement/Basic/light_" + std::to_string(getElementData()->getElementColor()) + ".png");
}
