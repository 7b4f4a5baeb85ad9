#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/BowSprite.h"
#include "board/elements/CarSprite.h"
#include "board/elements/ChampagneSprite.h"
#include "board/elements/ContainerSprite.h"
#include "board/elements/CrystalSprite.h"
#include "board/elements/FireworkSprite.h"
#include "board/elements/GasCanSprite.h"
#include "board/elements/JackBoxSprite.h"
#include "board/elements/PinataCandySprite.h"
#include "board/elements/PinataSprite.h"
#include "board/elements/RingBoxSprite.h"
#include "board/elements/StatueSprite.h"
#include "board/elements/TieSprite.h"
#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Crystal.h"
#include "level/model/elements/JackBox.h"
#include "level/model/elements/RingBox.h"
#include "ui/toolkit/LMCallFuncO.h"

using namespace engine;

static bool isBarrier(const ElementSprite* sprite) {
    const auto* box = dynamic_cast<const RingBoxSprite*>(sprite);
    return box && box->getRingBoxData()->getIsBarrier();
}

// Pieces that are drawn above the whole page during a hit, because their effect reaches beyond their cell.
static bool isDrawnAbovePage(const ElementSprite* sprite) {
    return isBarrier(sprite) || dynamic_cast<const StatueSprite*>(sprite) || dynamic_cast<const FireworkSprite*>(sprite)
        || dynamic_cast<const JackBoxSprite*>(sprite);
}

void CandyLayer::clearableSpriteBeginClear(ClearableSprite* sprite) {
    setIsNeedCheck();
    if (static_cast<ElementSprite*>(sprite) == gloveSprite.get()) cancelTheGlove();
    if (dynamic_cast<CarSprite*>(sprite)) return;           // a hit only charges it
    clearingSprites.add(sprite);
    if (auto* bow = dynamic_cast<BowSprite*>(sprite)) clearLinkedBows(bow);
}

void CandyLayer::clearableSpriteWillClear(ClearableSprite* sprite) {
    const ElementStatus status = sprite->getElementData()->getElementStatus();
    const bool goes = status == kElementStatusClearing;
    if (isDrawnAbovePage(sprite)) advanceElementForEffect(sprite);
    if (dynamic_cast<CandySprite*>(sprite)) {
        if (goes || status == kElementStatusToEffect) checkNearByClear(sprite);
    } else if (auto* effect = dynamic_cast<EffectSprite*>(sprite)) {
        checkCandyEffect(effect);
        if (goes) checkNearByClear(sprite);
    } else if (auto* pinata = dynamic_cast<PinataSprite*>(sprite)) {
        if (!goes || pinataFlyCandy(pinata)) return;
        flyingPinatas.add(pinata);                          // swings until there are cells for its candies
        clearingSprites.remove(sprite);
    } else if (auto* firework = dynamic_cast<FireworkSprite*>(sprite)) {
        if (!goes) return;
        MissileController::sharedInstance()->clearFirework(firework);
        AnimationController::sharedInstance()->playSpineAnimation(kAnimationFireworkLight, firework->getWorldCenter(), firework);
    } else if (auto* box = dynamic_cast<JackBoxSprite*>(sprite)) {
        if (box->getJackBoxData()->getCurrentLevel() == 0) doJackBoxClear(box);
    }
}

void CandyLayer::clearableSpriteDidClear(ClearableSprite* sprite) {
    const RefPtr<ClearableSprite> kept(sprite);
    clearingSprites.remove(sprite);
    if (isDrawnAbovePage(sprite)) elementBackFromParent(sprite);
    elementDidClear(sprite);
}

void CandyLayer::elementDidClear(ClearableSprite* sprite) {
    switch (sprite->getElementData()->getElementStatus()) {
        case kElementStatusCleared: return pieceWasCleared(sprite);
        case kElementStatusIdle: return pieceSurvivedHit(sprite);
        default: return;
    }
}

// Pieces that have gone

void CandyLayer::removeTwoByTwo(ClearableSprite* sprite) {
    const int row = sprite->getRow(), col = sprite->getCol();
    sprite->removeFromParent();
    for (const Cell& cell : {Cell{row, col}, Cell{row + 1, col}, Cell{row, col + 1}, Cell{row + 1, col + 1}}) {
        freeCell(cell.row, cell.col);
        unblockCars(cell.row, cell.col, true);
    }
}

void CandyLayer::champagneDidClear(ChampagneSprite* bottle) {
    const int row = bottle->getRow(), col = bottle->getCol();
    if (!collectChampagne(bottle)) bottle->disappear();
    freeCell(row, col);                                     // the bottle's sprite removes itself later
    unblockCars(row, col, true);
}

void CandyLayer::pieceWasCleared(ClearableSprite* sprite) {
    const int row = sprite->getRow(), col = sprite->getCol(), key = GameKey::getKey(row, col);
    const bool waitsForCar = carBlockingSprites.has(sprite);
    carBlockingSprites.remove(sprite);
    if (auto* gasCan = dynamic_cast<GasCanSprite*>(sprite)) gasCanExplode(gasCan);
    if (dynamic_cast<ContainerSprite*>(sprite)) return removeTwoByTwo(sprite);
    if (auto* bottle = dynamic_cast<ChampagneSprite*>(sprite)) return champagneDidClear(bottle);
    if (auto* garage = dynamic_cast<CarSprite*>(sprite)) {
        cupDidClear(garage);
        return refreshCarLine();
    }
    if (getElementSprite(row, col) != sprite) return sprite->removeFromParent();       // another piece took its cell

    auto* box = dynamic_cast<RingBoxSprite*>(sprite);
    const RefPtr<ElementSprite> inside = box ? box->getElementSpriteInside() : nullptr;
    leaveCell(row, col);
    if (inside) inside->detachFromParent();
    sprite->removeFromParent();
    const auto waiting = pinataCandyTargets.find(key);
    if (inside) {
        releaseInside(box, inside, waitsForCar || box->getRingBoxData()->getIsClearCompletely());
    } else if (waiting != pinataCandyTargets.end()) {
        enterElement(waiting->second);
        pinataCandyTargets.erase(waiting);
    } else {
        addTileDataToEmptyVector(getTile(row, col));
        setIsReparing(true);
    }
    unblockCars(row, col, true);
}

// Puts the piece that was inside a barrier on the barrier's cell.
void CandyLayer::releaseInside(RingBoxSprite* box, ElementSprite* inside, bool waitsForCar) {
    inside->setRow(box->getRow());
    inside->setCol(box->getCol());
    inside->setVisible(true);
    inside->setScale(1);
    inside->setPosition(getTilePos(box->getRow(), box->getCol()));
    addChild(inside, getElementZOrder(inside));
    bindCallbacks(inside);
    enterElement(inside);
    auto* piece = dynamic_cast<ClearableSprite*>(inside);
    if (piece) {
        const RingBoxData* data = box->getRingBoxData();
        piece->getClearableElementData()->addLastClearByFullScreen(data->getLastClearByFullScreen(), data->getLastClearByFullScreenPos());
    }
    if (piece && waitsForCar) return carBlockingSprites.add(piece);
    checkMatchSoon(inside);
}

void CandyLayer::checkMatchSoon(ElementSprite* sprite) {
    run(lumaro2d::LMCallFuncO::create([this](Ref* object) {
        auto* piece = dynamic_cast<ElementSprite*>(object);
        if (piece->isAtRest()) checkMatchWhileEndMoveAndChange(piece);
    }, sprite));
}

// Pieces that stay

void CandyLayer::pieceSurvivedHit(ClearableSprite* sprite) {
    if (auto* crystal = dynamic_cast<CrystalSprite*>(sprite); crystal && crystal->getCrystalData()->getCrystalLevel() > 3) {
        if (releaseCandyFromCrystal(crystal)) {
            crystal->playReleaseAni();
        } else {
            crystal->waitForRelease();
            releasingCrystals.add(crystal);
        }
        return;
    }
    if (auto* tie = dynamic_cast<TieSprite*>(sprite)) tieDidClear(tie);
    if (auto* box = dynamic_cast<JackBoxSprite*>(sprite); box && box->getJackBoxData()->getCurrentLevel() == 0) {
        box->getJackBoxData()->setCurrentLevel(3);
        box->refreshSprite();
    }
    if (carBlockingSprites.has(sprite)) return;
    auto* piece = dynamic_cast<MoveableSprite*>(sprite);
    if (piece && piece->getIsMovingPaused()) return elementResumeRepair(piece);
    auto* candy = dynamic_cast<CandySprite*>(sprite);
    if (candy && candy->getCandyData()->getChangingEffect() != kEffectNone) {
        candyToEffect(candy);
        return candy->removeFromParent();
    }
    checkMatchSoon(sprite);
}

void CandyLayer::candyToEffect(CandySprite* candy) { placeEffect(candy, candy->getCandyData()->getChangingEffect()); }

// Neighbours

// Containers can also be hit while they are busy, if they take the colour that is cleared beside them.
static void hitBusyNeighbour(ClearableSprite* piece, ElementColor color) {
    auto* container = dynamic_cast<ContainerSprite*>(piece);
    if (container && piece->getElementData()->isHitByColor(color)) container->additionalClear(0, color);
}

static bool isHitFromNextDoor(const ElementData* piece, ClearCause cause, ElementColor color) {
    const ElementType type = piece->getElementType();
    const bool byMatch = cause == kClearMatch, bySameColor = cause == kClearSameColor;
    const bool isReached = (byMatch && piece->getCanClearByNearMatch())
        || (bySameColor && (type == kElementCar || (type != kElementTyre && piece->getCanClearByNearMatch()))) || piece->getCanClearByNear();
    return isReached && piece->isHitByColor(color);
}

void CandyLayer::checkNearByClear(ClearableSprite* sprite) {
    GameController* rules = GameController::sharedInstance();
    ClearableElementData* source = sprite->getClearableElementData();
    const ClearCause cause = source->getClearCause();
    if (cause == kClearFullScreen) return;
    const ClearCause next = cause == kClearMatch ? kClearNextToMatch : cause == kClearSameColor ? kClearNextToSameColor : kClearNextToClear;
    const Cell from{source->getRow(), source->getCol()};
    const ElementColor color = source->getElementColor();
    for (const Direction direction : {kDirectionRight, kDirectionLeft, kDirectionUp, kDirectionDown}) {
        const Cell cell = from.next(direction);
        if (!inArea(cell) || rules->isNearByClearStopped(from.row, from.col, cell.row, cell.col)) continue;
        rules->triggerClear(cell.row, cell.col, 0, next, from.row, from.col);
        ClearableSprite* piece = getClearable(cell);
        if (!piece) continue;
        ClearableElementData* data = piece->getClearableElementData();
        if (!piece->isAtRest()) {
            if (cause == kClearMatch || cause == kClearSameColor) hitBusyNeighbour(piece, color);
        } else if (isHitFromNextDoor(data, cause, color) && !data->isSameClearGroupID(source)) {
            data->setClearDelay(0);
            data->setClearByElementData(source);
            data->setComboWhenClear(rules->getCombo());
            data->setClearCause(next);
            piece->clear();
        }
    }
}
