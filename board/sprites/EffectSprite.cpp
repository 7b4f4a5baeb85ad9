#include "board/sprites/EffectSprite.h"

#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Effect.h"
#include "services/sound/SoundManager.h"

using namespace engine;

namespace {
struct IdleAnimation {
    GameAnimation animation;
    const char* clip;
};

IdleAnimation getIdleAnimation(EffectType type) {
    switch (type) {
        case kEffectRow: return {kAnimationLine, "RowWait"};
        case kEffectCol: return {kAnimationLine, "ColWait"};
        case kEffectBomb: return {kAnimationBomb, "Wait"};
        case kEffectMissile:
            return {kAnimationMissile, GameController::sharedInstance()->isDoubleMissile() ? "WaitDouble" : "Wait"};
        case kEffectSameColor: return {kAnimationSameColor, "Wait"};
        default: return {kAnimationNone, ""};
    }
}
}  // namespace

EffectSprite* EffectSprite::create(EffectData* data) { return createElement<EffectSprite>(data); }

EffectSprite* EffectSprite::createAMirrorSprite() { return create(getEffectData()); }

EffectData* EffectSprite::getEffectData() const { return dynamic_cast<EffectData*>(getElementData()); }

void EffectSprite::refreshSprite() {
    refreshEffectSpriteOnly();
    refreshLock();
    m_pictureNode->setVisible(getElementData()->getWrapperLevel() < 1);
}

void EffectSprite::refreshEffectSpriteOnly() {
    const IdleAnimation idle = getIdleAnimation(getEffectData()->getEffectType());
    if (!m_pictureNode) m_pictureNode = addFigure(idle.animation, 0);
    if (SkeletonAnimation* figure = getPictureSkeleton()) figure->play(idle.clip, true);
    else setPicture(getElementData()->getFrameName());
}

void EffectSprite::clear() {
    if (!canClearNow()) return;
    const float delay = getEffectData()->getClearDelay();
    beginClear(delay);
    if (!breakLock(delay) && !breakWrapper(delay)) {
        if (getEffectData()->getEffectType() == kEffectSameColor) runHit(delay);     // `willClear` ends it later
        else runHit(delay, {Hide::create(), Delay::create(2 * kHalfCommonDisappearTime), callDidClear()});
    }
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void EffectSprite::additionalClear(float delay) {
    if (!hitThroughLock(delay)) return;
    switch (getEffectData()->getEffectType()) {
        case kEffectBomb:
            runHit(delay, {Hide::create(), Delay::create(0.25f / kGameSpeedScale), callDidClear()});
            break;
        case kEffectSameColor: runHit(delay); break;
        default: runDisappear(delay);
    }
}

void EffectSprite::clearCompletely() {
    if (!beginCompleteClear()) return;
    const float delay = getEffectData()->getClearDelay();
    if (getEffectData()->getEffectType() == kEffectBomb) {
        runHit(delay, {ScaleTo::create(0.2f / kGameSpeedScale, 1.5f), Hide::create(), Delay::create(0.05f / kGameSpeedScale),
                       callDidClear()});
    } else {
        runDisappear(delay);
    }
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void EffectSprite::willClear() {
    GameController* rules = GameController::sharedInstance();
    const EffectType type = getEffectData()->getEffectType();
    const bool fires = getElementData()->getElementStatus() == kElementStatusClearing;
    if (fires && (type == kEffectRow || type == kEffectCol)) {
        SoundManager::playEffect(kSoundRowCol);
        rules->shakeTheTiles(1, 0);
    } else if (fires && type == kEffectBomb) {
        SoundManager::playEffect(kSoundArea);
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationBomb, getWorldCenter(), this);
        rules->shakeTheTiles(2, 0.25f / kGameSpeedScale);
    }
    ClearableSprite::willClear();
    if (fires && type == kEffectSameColor) {
        run(Sequence::create({Delay::create(sameEffectHoldTime), Delay::create(0.8f / kGameSpeedScale), callDidClear()}));
    }
}

void EffectSprite::didClear() {
    if (getEffectData()->getEffectType() == kEffectSameColor) getElementData()->setCanClear(false);
    ClearableSprite::didClear();
}

void EffectSprite::playChangeEffectNoSoundEffect() {
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationCreateSpecial, getWorldCenter(), nullptr);
}
