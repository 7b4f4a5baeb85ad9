#include "board/sprites/ClearableSprite.h"

#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/sprites/EffectSprite.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "framework/resolution/Px.h"
#include "level/model/elements/ClearableElementData.h"

using namespace engine;

static constexpr int kJitterTag = 191128;

ClearableElementData* ClearableSprite::getClearableElementData() const {
    return dynamic_cast<ClearableElementData*>(getElementData());
}

// A match hits a piece beside it only once, even if several of its pieces touch it: the piece keeps the match's id.
bool ClearableSprite::canClearNow() {
    ClearableElementData* data = getClearableElementData();
    const ElementStatus status = data->getElementStatus();
    if (getIsLock() || (status != kElementStatusIdle && status != kElementStatusMatched) || !data->getCanClear()) return false;
    const ClearableElementData* by = data->getClearByElementData();
    return !(data->getClearByGroupID() >= 0 && by && by->getClearByGroupID() == data->getClearByGroupID());
}

void ClearableSprite::clear() {
    if (!canClearNow()) return;
    const float delay = getClearableElementData()->getClearDelay();
    beginClear(delay);
    if (!breakLock(delay) && !breakWrapper(delay)) runRemoval(delay);
    notifyBeginClear();
}

void ClearableSprite::additionalClear(float delay) {
    if (hitThroughLock(delay)) runRemoval(delay);
}

void ClearableSprite::clearCompletely() { clear(); }

void ClearableSprite::willClear() {
    auto* effects = AnimationController::sharedInstance();
    if (m_isLockCleared) {
        m_isLockCleared = false;
        if (m_lockAnimation) m_lockAnimation->setVisible(false);
        effects->playSpineAnimation(kAnimationLock, getWorldCenter(), this);
    }
    if (m_isWrapperCleared) {
        m_isWrapperCleared = false;
        const int left = getElementData()->getWrapperLevel();
        if (m_wrapperAnimation) {
            const std::string clip = "Clear" + std::to_string(left + 1);
            blendInto(m_wrapperAnimation, clip);
            m_wrapperAnimation->play(clip, false);
        }
        if (left < 1) {                             // the piece inside appears while the wrapper bursts
            m_pictureNode->setOpacity(0);
            m_pictureNode->run(Sequence::create({Delay::create(0.3f), Show::create(), FadeTo::create(0.1f, 255)}));
        }
    }
    playClearBySameLightDis();
    if (const auto will = willClearCallback) will(this);
}

void ClearableSprite::didClear() {
    ClearableElementData* data = getClearableElementData();
    const ElementStatus status = data->getElementStatus();
    if (status == kElementStatusCleared) return;
    if (status == kElementStatusClearing) {
        data->setElementStatus(kElementStatusCleared);
        forgetMirror();
    } else if (status == kElementStatusHit || status == kElementStatusToEffect) {
        data->setElementStatus(kElementStatusIdle);
        data->setClearDelay(0);
        data->setClearByElementData(nullptr);
        data->setCanSpreadWater(false);
        unlock();
    }
    data->setClearToEffect(false);
    keepForThisFrame(static_cast<ElementSprite*>(this));            // the callback may release it
    if (const auto did = didClearCallback) did(this);
}

// The light of a same-colour piece

TimedAction* ClearableSprite::createJitter() {
    constexpr struct { float x, y, seconds; } kMoves[] = {
        {5, 7, 0.13f}, {-12, 3, 0.13f}, {10, -1, 0.14f}, {-4, -4, 0.10f}, {-13, 5, 0.16f},
        {19, -3, 0.17f}, {-12, 3, 0.17f}, {11, -1, 0.16f}, {-4, -9, 0.17f},
    };
    Vector<TimedAction*> moves;
    for (const auto& move : kMoves) {
        moves.add(Ease::create(MoveBy::create(move.seconds / kGameSpeedScale, px(move.x, move.y)), Easing::sineInOut));
    }
    return Sequence::create(moves);
}

void ClearableSprite::playClearBySameLight(bool withChange) {
    if (!m_sameLightAnimation) {
        m_sameLightAnimation = addFigure(kAnimationSameColorLight, 0);
        if (m_sameLightAnimation) {
            m_sameLightAnimation->play("Start", false);
            m_sameLightAnimation->queue("Launch", true);
        }
    }
    if (m_pictureNode && !m_pictureNode->findAction(kJitterTag)) {
        m_pictureNode->run(Forever::create(createJitter()))->setTag(kJitterTag);
    }
    if (withChange) {
        if (auto* special = dynamic_cast<EffectSprite*>(this)) special->refreshEffectSpriteOnly();
        else refreshSprite();
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationCreateSpecial, getWorldCenter(), nullptr);
    }
    showClearBySameElementLight();
}

void ClearableSprite::playClearBySameLightDis() {
    if (m_sameLightAnimation) {
        m_sameLightAnimation->play("Dis", false);
        m_sameLightAnimation->run(Sequence::create({Delay::create(0.5f / kGameSpeedScale), RemoveSelf::create()}));
        m_sameLightAnimation = nullptr;
        m_pictureNode->stopAction(kJitterTag);
        m_pictureNode->setPosition(m_contentNode->getContentSize().getMiddle());
    }
    hideClearBySameElementLight();
}
