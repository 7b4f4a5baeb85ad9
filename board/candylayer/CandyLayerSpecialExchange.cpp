#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/FireworkSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/rules/MissileController.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMRandom.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Effect.h"
#include "services/sound/SoundManager.h"

using namespace engine;

static constexpr float kSameColorDelay = 1.4f / kGameSpeedScale;        // until the same-colour piece is cleared

static EffectType getType(const EffectSprite* effect) { return effect->getEffectData()->getEffectType(); }
static bool isStripe(const EffectSprite* effect) { return getType(effect) == kEffectRow || getType(effect) == kEffectCol; }

bool CandyLayer::checkSpecialExchange(MoveableSprite* moved, MoveableSprite* partner) {
    for (const MoveableSprite* piece : {moved, partner}) {
        if (!piece || !piece->isAtRest() || piece->getElementData()->getWrapperLevel() > 0) return false;
    }
    setSameEffectCanClear(moved);
    setSameEffectCanClear(partner);
    auto *a = dynamic_cast<EffectSprite*>(moved), *b = dynamic_cast<EffectSprite*>(partner);
    if (!a && !b) return false;
    if (!a || !b) {
        EffectSprite* sameColor = a ? a : b;
        MoveableSprite* other = a ? partner : moved;
        const bool hasColor = dynamic_cast<CandySprite*>(other) || dynamic_cast<FireworkSprite*>(other);
        if (getType(sameColor) != kEffectSameColor || !hasColor) return false;
        combineSameColorAndCandy(sameColor, other);
        return true;
    }
    if (getType(a) == kEffectNone || getType(b) == kEffectNone) return false;
    const bool isSameA = getType(a) == kEffectSameColor, isSameB = getType(b) == kEffectSameColor;
    beginCombination(a, b);
    if (isSameA && isSameB) combineSameColors(a, b);
    else if (isSameA || isSameB) combineSameColorAndSpecial(isSameA ? a : b, isSameA ? b : a);
    else if (getType(a) == kEffectMissile || getType(b) == kEffectMissile) combineMissile(a, b);
    else combineStripesAndBombs(a, b);
    return true;
}

void CandyLayer::beginCombination(EffectSprite* a, EffectSprite* b) {
    GameController* rules = GameController::sharedInstance();
    rules->addCombo();
    startTurn();
    if (!rules->isWatered(a->getRow(), a->getCol()) && !rules->isWatered(b->getRow(), b->getCol())) return;
    a->getElementData()->setCanSpreadWater(true);
    b->getElementData()->setCanSpreadWater(true);
}

// Takes the effects away from two combined pieces and clears the first one. The combined effect then clears the second.
static void disarmBothAndClearFirst(EffectSprite* a, EffectSprite* b, ClearCause cause, float delay) {
    EffectData* data = a->getEffectData();
    data->setClearByGroupID(-1);
    data->setEffectType(kEffectNone);
    b->getEffectData()->setEffectType(kEffectNone);
    data->setClearDelay(delay);
    data->setClearByElementData(nullptr);
    data->setComboWhenClear(GameController::sharedInstance()->getCombo());
    data->setClearCause(cause);
    if (a->canClearNow()) a->clear();
    else if (data->getCanClear()) a->additionalClear(0);
}

// Combines two stripes, two bombs, or one of each.
void CandyLayer::combineStripesAndBombs(EffectSprite* a, EffectSprite* b) {
    GameController* rules = GameController::sharedInstance();
    auto* effects = AnimationController::sharedInstance();
    const int row = a->getRow(), col = a->getCol();
    EffectData* data = a->getEffectData();
    const Vec2 place = a->getWorldCenter();
    if (isStripe(a) && isStripe(b)) {
        disarmBothAndClearFirst(a, b, kClearRow, 0);
        clearRowElements(row, col, 0, data, true, false);
        clearColElements(row, col, 0, data, true, false);
        SoundManager::playEffect(kSoundRowCol);
        effects->playSpineAnimation(kAnimationCrossClear, place, a);
        rules->shakeTheTiles(2, 0);
        return;
    }
    const bool isLine = isStripe(a) || isStripe(b);
    a->setVisible(false);
    b->setVisible(false);
    disarmBothAndClearFirst(a, b, kClearBomb, isLine ? 0.9f : 0);
    if (isLine) {
        effects->playSpineAnimation(kAnimationBombLine, place, nullptr);
        clear3RowColElements(row, col, 0.67f / kGameSpeedScale, data, true, false);
        rules->shakeTheTiles(3, 0.67f);
    } else {
        constexpr float kExplosion = 1.05f / kGameSpeedScale;
        clearNxNElements(row, col, kBoomTwoBombs, kExplosion, data, true, false);
        effects->playSpineAnimation(kAnimationBombBomb, place, nullptr);
        rules->shakeTheTiles(3, 1.2f / kGameSpeedScale);
        SoundManager::playEffect(kSoundAreaAreaReady);
        callAfter(kExplosion, [] { SoundManager::playEffect(kSoundAreaAreaBomb); });
    }
}

// A rocket starts at the cell of `a`. At its target it sets off the effect of the piece that isn't the missile.
void CandyLayer::combineMissile(EffectSprite* a, EffectSprite* b) {
    const EffectType carried = getType(a) == kEffectMissile ? getType(b) : getType(a);
    for (EffectSprite* piece : {a, b}) {
        piece->getEffectData()->setEffectType(kEffectNone);
        piece->getEffectData()->setClearDelay(0);
        piece->getEffectData()->setClearByElementData(nullptr);
        piece->getEffectData()->setComboWhenClear(GameController::sharedInstance()->getCombo());
        piece->getEffectData()->setClearCause(kClearMissile);
        piece->clear();
    }
    clearMissileAroundElements(a->getRow(), a->getCol(), a->getEffectData(), carried == kEffectMissile ? 2 : 1);
    MissileController::sharedInstance()->clearMissile(a, carried);
}

// Same-colour pieces

// Keeps a same-colour piece from going off by itself. The pieces that it clears belong to the same step of the combo.
static void disarmSameColor(EffectSprite* sameColor) {
    EffectData* data = sameColor->getEffectData();
    sameColor->setVisible(false);
    data->setEffectType(kEffectNone);
    data->setCanClear(true);
    data->setClearByGroupID(-1);
    data->setComboWhenClear(GameController::sharedInstance()->getCombo());
}

void CandyLayer::triggerSameColor(EffectSprite* sameColor, float delay, ClearCause cause) {
    disarmSameColor(sameColor);
    EffectData* data = sameColor->getEffectData();
    data->setClearDelay(delay);
    data->setClearByElementData(data);
    data->setClearCause(cause);
    sameColor->clear();
}

void CandyLayer::combineSameColors(EffectSprite* a, EffectSprite* b) {
    triggerSameColor(a, kSameColorDelay);
    // The second piece is set off before the wave comes to it, or the player could still move it.
    triggerSameColor(b, kSameColorDelay, kClearFullScreen);
    waveOverBoard(a->getPosition(), kSameColorDelay, a->getEffectData());
    SoundManager::playEffect(kSoundSuperRainbowReady);
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationSameSame, (a->getWorldCenter() + b->getWorldCenter()) / 2.0f, nullptr);
}

void CandyLayer::combineSameColorAndSpecial(EffectSprite* sameColor, EffectSprite* other) {
    GameController* rules = GameController::sharedInstance();
    const EffectType type = getType(other);
    const ElementMatchType color = getClearSameMatchType();
    disarmSameColor(sameColor);
    float longest = kSameColorDelay;
    Vector<ClearableSprite*> targets;
    Vector<CandySprite*> converted;
    eachCell([&](int row, int col) {
        ClearableSprite* target = getClearable({row, col});
        const bool isOther = target == other && target->getElementData()->getCanClear();
        if (!target || (!isOther && !isTargetOfSameColor(target, color)) || target == sameColor) return;
        auto* candy = dynamic_cast<CandySprite*>(target);
        const float delay = flySameColorArrow(sameColor, target, targets.size());
        longest = std::max(longest, delay);
        if (candy && candy->getElementData()->getLockLevel() < 1) {
            const bool isLine = type == kEffectRow || type == kEffectCol;
            const EffectType next = !isLine ? type : lumaro2d::LMRandom::randomBool() ? kEffectRow : kEffectCol;
            candy->getCandyData()->setClearDelay(delay - kSameEffectLightDelay);
            converted.add(candy);
            target = candyToEffectWithAni(candy, next, delay - kSameEffectLightDelay, kChangeBySameColor);
        } else {
            lightUp(target, delay);
        }
        markForSameColor(target, sameColor->getEffectData(), delay);
        targets.add(target);
    });
    float delay = longest;
    for (ClearableSprite* target : targets) {
        target->getClearableElementData()->setClearDelay(delay);
        target->clear();
        delay += 0.1f / kGameSpeedScale;
    }
    for (CandySprite* candy : converted) rules->checkElementCanBeCollected(candy, candy->getCandyData()->getClearDelay());
    const Vec2 place = sameColor->getWorldCenter();
    triggerSameColor(sameColor, longest);
    AnimationController::sharedInstance()->playSameActiveAni(place, longest);
}

void CandyLayer::combineSameColorAndCandy(EffectSprite* sameColor, MoveableSprite* other) {
    GameController* rules = GameController::sharedInstance();
    if (rules->isWatered(sameColor->getRow(), sameColor->getCol())
        || rules->isWatered(other->getRow(), other->getCol())) {
        sameColor->getElementData()->setCanSpreadWater(true);
        other->getElementData()->setCanSpreadWater(true);
    }
    // The candy may also be part of a match, which still makes its special piece.
    const GroupMatchingElements* group = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, other->getElementData(), false, false);
    if (group && group->getWillSetCandyEffect() != kEffectNone) {
        auto* candy = dynamic_cast<CandyData*>(other->getElementData());
        for (ElementData* piece : group->getAllNormalElementData()) {
            auto* next = dynamic_cast<CandyData*>(piece);
            if (!candy && next && next->canPlacedEffect()) candy = next;
        }
        if (candy) candy->setWillEffectType(group->getWillSetCandyEffect());
    }

    const ElementMatchType color = other->getElementData()->getMatchType();
    disarmSameColor(sameColor);
    const float longest = clearColor(sameColor, color, 0.8f / kGameSpeedScale, true);
    const Vec2 place = sameColor->getWorldCenter();
    triggerSameColor(sameColor, longest);
    AnimationController::sharedInstance()->playSameActiveAni(place, longest);
}
