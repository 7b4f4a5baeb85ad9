#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/ClearableSprite.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/ClearableElementData.h"

using namespace engine;

TimedAction* ClearableSprite::callWillClear() {
    return Call::create([this] { willClear(); });
}

TimedAction* ClearableSprite::callDidClear() {
    return Call::create([this] { didClear(); });
}

TimedAction* ClearableSprite::callRefresh() {
    return Call::create([this] { refreshSprite(); });
}

void ClearableSprite::notifyBeginClear() {
    if (const auto begin = beginClearCallback) begin(this);
}

void ClearableSprite::beginClear(float delay) {
    copyClearBy();
    beginClearWithoutWater(delay);
}

void ClearableSprite::beginClearWithoutWater(float delay) {
    setIsLock(true);
    copyClearGroup();
    getElementData()->setElementStatus(kElementStatusClearing);
    offerToGoals(delay);
}

bool ClearableSprite::offerToGoals(float delay) {
    return GameController::sharedInstance()->checkElementCanBeCollected(this, delay);
}

void ClearableSprite::playEffect(GameAnimation animation, ElementSprite* sprite) {
    AnimationController::sharedInstance()->playSpineAnimation(animation, getWorldCenter(), sprite);
}

Action* ClearableSprite::runHit(float delay, std::initializer_list<TimedAction*> steps) {
    return run(Sequence::create({Delay::create(delay), callWillClear(), Sequence::create(steps)}));
}

void ClearableSprite::copyClearGroup() {
    ClearableElementData* data = getClearableElementData();
    if (ClearableElementData* by = data->getClearByElementData()) data->setClearByGroupID(by->getClearByGroupID());
}

void ClearableSprite::copyClearBy() {
    copyClearGroup();
    ClearableElementData* data = getClearableElementData();
    if (ClearableElementData* by = data->getClearByElementData()) data->setCanSpreadWater(by->getCanSpreadWater());
    if (!data->getCanSpreadWater()) {
        data->setCanSpreadWater(GameController::sharedInstance()->isWatered(getRow(), getCol()));
    }
}

bool ClearableSprite::breakLock(float delay) {
    ElementData* data = getElementData();
    if (data->getLockLevel() < 1) return false;
    data->setElementStatus(kElementStatusHit);
    data->setLockLevel(data->getLockLevel() - 1);
    data->setCanSpreadWater(false);
    m_isLockCleared = true;
    const float pause = data->getLockLevel() > 0 ? kClearLockEffectDelay : 0;
    runHit(delay, {Delay::create(pause), callRefresh(), callDidClear()})->setTag(kLockClearTag);
    return true;
}

bool ClearableSprite::breakWrapper(float delay) {
    ElementData* data = getElementData();
    if (data->getWrapperLevel() < 1) return false;
    data->setElementStatus(kElementStatusHit);
    data->setWrapperLevel(data->getWrapperLevel() - 1);
    data->setCanSpreadWater(false);
    m_isWrapperCleared = true;
    const float pause = data->getWrapperLevel() > 0 ? 0.56f : 0.46f;
    runHit(delay, {Delay::create(pause), callRefresh(), callDidClear()});
    return true;
}

bool ClearableSprite::beginCompleteClear(float collectDelay) {
    if (!canClearNow()) return false;
    ClearableElementData* data = getClearableElementData();
    setIsLock(true);
    copyClearBy();
    data->setElementStatus(kElementStatusClearing);
    const int locks = data->getLockLevel();
    for (int i = 0; i < locks; ++i) {
        const float delay = data->getClearDelay() + 0.1f * static_cast<float>(i);
        offerToGoals(delay);
    }
    if (locks > 0) m_isLockCleared = true;
    if (data->getWrapperLevel() > 0) m_isWrapperCleared = true;
    data->setLockLevel(0);
    data->setWrapperLevel(0);
    if (collectDelay > 0) data->setCollectDelay(collectDelay);
    offerToGoals(data->getClearDelay());
    return true;
}

bool ClearableSprite::hitThroughLock(float delay) {
    if (!findAction(kLockClearTag)) return false;
    ElementData* data = getElementData();
    if (data->getLockLevel() > 0) {
        offerToGoals(delay);
        data->setLockLevel(data->getLockLevel() - 1);
        return false;
    }
    stopAction(kLockClearTag);
    copyClearBy();
    data->setElementStatus(kElementStatusClearing);
    offerToGoals(delay);
    return true;
}

void ClearableSprite::runDisappear(float delay) {
    runHit(delay, {ScaleTo::create(kHalfCommonDisappearTime, 1.05f), ScaleTo::create(kHalfCommonDisappearTime, 0),
                   callDidClear()});
}

// The piece recoils first, and more the further it has to fly.
void ClearableSprite::runFlyIntoEffect(float delay) {
    const Vec2 target = getClearableElementData()->getClearToPos();
    const Vec2 recoil = (target - getPosition()) / ConstantRes::getTileSize() * -5.0f;
    constexpr float kShort = 0.08f / kGameSpeedScale, kLong = 0.16f / kGameSpeedScale;
    auto* scale = Sequence::create({ScaleTo::create(kShort, 1.3f), ScaleTo::create(kLong, 0.5f)});
    auto* fly = Sequence::create({Delay::create(kShort), Ease::create(MoveBy::create(kLong, recoil), Easing::sineOut),
                                  Ease::create(MoveTo::create(kLong, target), Easing::sineIn)});
    runHit(delay, {Together::create({scale, fly}), Hide::create(), Delay::create(0.14f / kGameSpeedScale), callDidClear()});
}

void ClearableSprite::runRemoval(float delay) {
    if (getClearableElementData()->getClearToEffect()) runFlyIntoEffect(delay);
    else runDisappear(delay);
}

void ClearableSprite::playThen(SkeletonAnimation* figure, const std::string& clip, const std::function<void()>& next) {
    if (figure && figure->play(clip, false) >= 0) {
        figure->setCompleteListener([figure, next](const std::string&) {
            const auto goOn = next;                 // the next line destroys the listener and `next` with it
            figure->setCompleteListener(nullptr);
            goOn();
        });
    } else {
        run(Call::create(next));
    }
}

void ClearableSprite::playLevelLoss(const std::string& clip) {
    playThen(getPictureSkeleton(), clip, [this] {
        refreshSprite();
        run(callDidClear());
    });
}
