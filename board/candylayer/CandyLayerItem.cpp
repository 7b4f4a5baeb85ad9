#include <cmath>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/ClearableSprite.h"
#include "board/sprites/MoveableSprite.h"
#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ClearableElementData.h"
#include "services/sound/SoundManager.h"

using namespace engine;

enum { kPulseTag = 1, kGloveLowZ = 23, kGloveHighZ = 24 };
static constexpr float kStrike = 0.5f / kGameSpeedScale;    // until a hammer comes down

ItemResult CandyLayer::didTouchInWithItem(const Vec2& point, BoostID boost) {
    const Vec2 place = toLocal(point);
    const int row = getRow(place), col = getCol(place);
    const TileData* tile = getTile(row, col);
    const bool isReady = !getIsLock() && !getLockedAfterOneExchangesLock();
    if (isReady && inArea({row, col}) && tile && tile->getTileType() != kTileNone) {
        if (boost == kBoostGlove) return doItemGlove(row, col);
        if (boost == kBoostHammer) return doItemHammer(row, col) ? kItemApplied : kItemDidNothing;
        if (boost == kBoostCrossHammer) {
            doItemCrossHammer(row, col);
            return kItemApplied;
        }
    }
    cancelTheGlove();
    return kItemDidNothing;
}

void CandyLayer::beginRepairAfterItem() {
    stopHint();
    stopGuideHint();
    if (isNeedCheck) setIsReparing(true);
}

bool CandyLayer::doItemHammer(int row, int col) {
    GameController* rules = GameController::sharedInstance();
    const bool isHit = rules->triggerClear(row, col, kStrike, kClearHammer, row, col);
    ClearableSprite* piece = getClearable({row, col});
    setSameEffectCanClear(piece);
    Vec2 place = getWorldPos(row, col);
    if (piece && piece->isAtRest() && piece->getElementData()->getCanClear()) {
        place = piece->getWorldCenter();
        ClearableElementData* data = piece->getClearableElementData();
        data->setClearDelay(kStrike);
        data->setClearByElementData(nullptr);
        data->setClearCause(kClearHammer);
        piece->clear();
        if (data->getElementType() == kElementCandy) callAfter(kStrike, [] { SoundManager::playEffect(kSoundMatch1); });
    } else if (!isHit) {
        return false;
    }
    beginRepairAfterItem();
    rules->shakeTheTiles(1, kStrike);
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationHammer, place, nullptr);
    return true;
}

void CandyLayer::doItemCrossHammer(int row, int col) {
    SoundManager::playEffect(kSoundRowCol);
    clearCrossElements(row, col, kStrike, nullptr, true, false);
    beginRepairAfterItem();
    GameController::sharedInstance()->shakeTheTiles(1, kStrike);
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationCrossHammer, getWorldPos(row, col), nullptr);
}

// The glove

void CandyLayer::cancelTheGlove() {
    if (!gloveSprite) return;
    gloveSprite->stopAction(kPulseTag);
    gloveSprite->setScale(1);
    gloveSprite = nullptr;
}

static bool canBeMovedByGlove(const MoveableSprite* sprite) {
    if (!sprite || !sprite->isAtRest() || sprite->getElementData()->getIsClouded()) return false;
    const ElementType type = sprite->getElementData()->getElementType();
    return type == kElementCandy || type == kElementEffect;
}

ItemResult CandyLayer::doItemGlove(int row, int col) {
    if (!canBeMovedByGlove(gloveSprite)) cancelTheGlove();  // it may be on a belt or hit by now
    auto* sprite = dynamic_cast<MoveableSprite*>(getElementSprite(row, col));
    if (!canBeMovedByGlove(sprite) || sprite == gloveSprite) {
        cancelTheGlove();
        return kItemDidNothing;
    }
    stopHint();
    stopGuideHint();
    if (!gloveSprite) {
        constexpr float kPulse = 0.8f / kGameSpeedScale;
        gloveSprite = sprite;
        sprite->run(Forever::create(Sequence::create({ScaleTo::create(kPulse, 1.2f), ScaleTo::create(kPulse, 1)})))->setTag(kPulseTag);
        return kItemWaits;
    }

    const RefPtr<MoveableSprite> first = gloveSprite;
    cancelTheGlove();
    const int down = row - first->getRow(), right = col - first->getCol();
    const Vec2 from = getTilePos(first->getRow(), first->getCol()), to = getTilePos(row, col);
    const Vec2 middle = (from + to) / 2.0f, bend = normalizedOrZero({from.y - to.y, to.x - from.x}) * px(30);
    const float distance = std::hypot(static_cast<float>(down), static_cast<float>(right));
    swapCells(first, sprite);
    Pair pair;
    pair.add(first);
    pair.add(sprite);
    exchangingPairs.push_back(pair);
    flyGlove(first, middle - bend, to, distance, true);
    flyGlove(sprite, middle + bend, from, distance, false);
    if (distance > 1) {
        showGloveLight(from, true, kGloveHighZ);
        showGloveLight(to, true, kGloveHighZ);
    } else {
        showGloveLight(middle, right == 0, kGloveLowZ);
    }
    return kItemApplied;
}

// The first piece is carried over the board, the second one slides under it.
void CandyLayer::flyGlove(MoveableSprite* sprite, const Vec2& via, const Vec2& to, float distance, bool isFirst) {
    const float half = (0.33f + 0.01f * (distance - 1)) / 2 / kGameSpeedScale;
    sprite->setIsLock(true);
    sprite->setZOrder(isFirst ? kGloveHighZ : kGloveLowZ);
    const auto toSpace = [&](const Vec2& place) { return sprite->getParent()->toLocal(toWorld(place)); };
    if (isFirst) {
        sprite->playGlovePickAni();
        advanceElementForEffect(sprite);
    }
    auto* fly = Sequence::create({Together::create({ScaleTo::create(half, isFirst ? 1.1f : 0.9f),
                                                    Ease::create(MoveTo::create(half, toSpace(via)), Easing::sineIn)}),
                                  Together::create({ScaleTo::create(half, 1), Ease::create(MoveTo::create(half, toSpace(to)), Easing::sineOut)})});
    if (!isFirst) {
        sprite->run(Sequence::create({Delay::create(0.94f / kGameSpeedScale), fly, Call::create([this, sprite] { gloveExchangeDone(sprite); })}));
        return;
    }
    sprite->run(Sequence::create({Delay::create(0.84f / kGameSpeedScale), fly, Call::create([sprite] { sprite->playGlovePutAni(); }),
                                  Delay::create(0.5f), Call::create([this, sprite] {
                                      elementBackFromParent(sprite);
                                      gloveExchangeDone(sprite);
                                  })}));
}

void CandyLayer::showGloveLight(const Vec2& place, bool turned, int z) {
    SkeletonAnimation* light = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationGlove);
    if (!light) return;
    light->setPosition(place);
    light->setRotation(turned ? 90 : 0);
    light->setVisible(false);
    addChild(light, z);
    light->run(Sequence::create({Delay::create(0.84f / kGameSpeedScale), Show::create(), Call::create([light] {
                                     light->setCompleteListener([light](const std::string&) { light->removeFromParent(); });
                                     if (light->play("Light", false) < 0) light->removeFromParent();
                                 })}));
}

void CandyLayer::gloveExchangeDone(MoveableSprite* sprite) {
    sprite->setIsLock(true);
    sprite->getElementData()->setElementStatus(kElementStatusSwapped);
    finishPair(sprite, exchangingPairs, [this](const Pair&) {
        setIsNeedCheck();
        checkMatchAndRepair();
    });
}
