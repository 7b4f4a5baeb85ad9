#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/CarSprite.h"
#include "board/elements/DollSprite.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/ElementMatchingQueue.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/sprites/EffectSprite.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Effect.h"
#include "level/scene/GameLayer.h"

using namespace engine;

static constexpr int kSwapZ = 15;

static bool areNeighbours(const ElementSprite* a, int row, int col) {
    const GameController* rules = GameController::sharedInstance();
    return GameController::isNearTile(a->getRow(), a->getCol(), row, col) && !rules->isBoarded(a->getRow(), a->getCol(), row, col);
}

static bool canBeSwapped(const MoveableSprite* sprite) {
    return sprite && sprite->isAtRest() && sprite->getElementData()->getCanExchange();
}

static EffectType getEffectType(const ElementSprite* sprite) {
    const auto* effect = dynamic_cast<const EffectSprite*>(sprite);
    return effect ? effect->getEffectData()->getEffectType() : kEffectNone;
}

// True for special pieces that go off whatever they were swapped with.
static bool triggersOnAnySwap(const ElementSprite* sprite) {
    const EffectType type = getEffectType(sprite);
    return type != kEffectNone && type != kEffectSameColor;
}

// Selection

void CandyLayer::forgetSelection(RefPtr<MoveableSprite>& sprite) {
    if (sprite) sprite->unselected();
    sprite = nullptr;
}

void CandyLayer::dropSelection() { forgetSelection(selectedSprite); }

void CandyLayer::forgetReplaced(ElementSprite* piece) {
    if (piece == selectedSprite) dropSelection();
    if (piece == previousSelectedSprite) forgetSelection(previousSelectedSprite);
    if (piece == gloveSprite) cancelTheGlove();
    carBlockingSprites.remove(dynamic_cast<ClearableSprite*>(piece));
    matchCheckSprites.remove(piece);
    piece->forgetMirror();                                  // the piece may have stood halfway through a portal
}

void CandyLayer::selectSprite(MoveableSprite* sprite) {
    selectedSprite = sprite;
    sprite->selected();
}

void CandyLayer::didTouchIn(const Vec2& point, bool began, bool ended) {
    const Vec2 place = toLocal(point);
    const int row = getRow(place), col = getCol(place);
    ElementSprite* sprite = getElementSprite(row, col);
    if (began) {
        forgetSelection(previousSelectedSprite);            // from the previous touch
        touchedPiece = sprite;
        touchedCell = {row, col};
    }
    if (getIsLock() || getLockedAfterOneExchangesLock()) return;
    // After a long frame, the first event after the start of a swipe may already be on its second cell. This selects
    // the piece on the first cell.
    if (!began && touchedCell != Cell{row, col} && previousSelectedSprite && !selectedSprite) {
        auto* first = dynamic_cast<MoveableSprite*>(getElementSprite(touchedCell.row, touchedCell.col));
        if (canBeSwapped(first)) selectSprite(first);
    }
    auto* piece = dynamic_cast<MoveableSprite*>(sprite);
    if (inArea({row, col}) && !GameController::sharedInstance()->isClouded(row, col) && (piece || !sprite)) {
        if (piece) didSelectElement(piece, began, ended);
        else didSelectElement(row, col, began, false);
    } else if (began) {
        dropSelection();
    }
}

void CandyLayer::didSelectElement(int row, int col, bool began, bool) {
    if (!selectedSprite || selectedSprite->getIsLock()) return;
    const TileData* tile = getTile(row, col);
    const bool isFree = tile && tile->getTileType() != kTileNone && !tile->getIsCovered();
    const RefPtr<MoveableSprite> sprite = selectedSprite;
    if (isFree && areNeighbours(sprite, row, col)) exchangeElements(sprite, row, col);
    else if (!began) return;
    dropSelection();
    forgetSelection(previousSelectedSprite);
}

void CandyLayer::didSelectElement(MoveableSprite* sprite, bool began, bool ended) {
    const bool isSelectable = canBeSwapped(sprite) && !sprite->getIsBoundingWithCheckAction();
    if (selectedSprite && !selectedSprite->isAtRest()) dropSelection();     // a belt may have taken it below a cover
    const RefPtr<MoveableSprite> selected = selectedSprite;

    // A swipe to a second piece swaps at once. A tap on a second piece swaps when the tap ends.
    if (selected && selected != sprite && isSelectable) {
        if (areNeighbours(selected, sprite->getRow(), sprite->getCol())) {
            if (began) {
                previousSelectedSprite = selected;
            } else {
                exchangeElements(selected, sprite);
                if (!ended) setLockedAfterOneExchangesLock(true);
                forgetSelection(previousSelectedSprite);
            }
            dropSelection();
        } else if (began) {
            dropSelection();
            selectSprite(sprite);
        }
        return;
    }

    if (!selected && isSelectable) selectSprite(sprite);
    if (!ended || !selectedSprite) return;
    const RefPtr<MoveableSprite> first = previousSelectedSprite, second = selectedSprite;
    if (first && !first->getIsLock()) {
        if (second != sprite || !isSelectable || !areNeighbours(first, second->getRow(), second->getCol())) return;
        exchangeElements(first, second);
        dropSelection();
        forgetSelection(previousSelectedSprite);
    } else if (auto* effect = dynamic_cast<EffectSprite*>(sprite); effect && second == sprite && touchedPiece == sprite) {
        dropSelection();
        clickOnEffect(effect);
    }
}

// Swaps

// Hints have to end before the pieces move, because the end of a hint puts its piece back to where the hint began.
void CandyLayer::beginMove() {
    GameController::sharedInstance()->oneElementWillSwap();
    stopHint();
    stopGuideHint();
}

void CandyLayer::swapCells(MoveableSprite* a, MoveableSprite* b) {
    const int row = a->getRow(), col = a->getCol();
    a->setRow(b->getRow());
    a->setCol(b->getCol());
    b->setRow(row);
    b->setCol(col);
    enterElement(a);
    enterElement(b);
}

// When a bomb combines with a stripe or another bomb, the partner doesn't move to the other cell.
static bool staysInPlace(const ElementSprite* moved, const ElementSprite* partner) {
    if (moved->getElementData()->getWrapperLevel() > 0 || partner->getElementData()->getWrapperLevel() > 0) return false;
    const EffectType a = getEffectType(moved), b = getEffectType(partner);
    return std::max(a, b) == kEffectBomb && std::min(a, b) != kEffectNone;
}

void CandyLayer::exchangeElements(MoveableSprite* moved, MoveableSprite* partner) {
    if (!canBeSwapped(moved) || !canBeSwapped(partner)) return;
    beginMove();
    const Vec2 from = getTilePos(moved->getRow(), moved->getCol()), to = getTilePos(partner->getRow(), partner->getCol());
    const bool inRow = moved->getRow() == partner->getRow();
    swapCells(moved, partner);
    Pair pair;
    pair.add(moved);
    pair.add(partner);
    exchangingPairs.push_back(pair);
    moved->setZOrder(kSwapZ);
    moved->runExchangeAction(to, true);
    partner->runExchangeAction(staysInPlace(moved, partner) ? to : from, false);
    AnimationController::sharedInstance()->playSpineAnimation(inRow ? kAnimationSwapRow : kAnimationSwapColumn,
                                                              toWorld((from + to) / 2.0f), nullptr);
}

void CandyLayer::exchangeElements(MoveableSprite* sprite, int row, int col) {
    if (!canBeSwapped(sprite)) return;
    beginMove();
    sprite->setExchangeBackRow(sprite->getRow());
    sprite->setExchangeBackCol(sprite->getCol());
    leaveCell(sprite->getRow(), sprite->getCol());
    sprite->setRow(row);
    sprite->setCol(col);
    enterElement(sprite);
    Pair single;
    single.add(sprite);
    exchangingPairs.push_back(single);
    sprite->runExchangeAction(getTilePos(row, col), true);
    setLockedAfterOneExchangesLock(true);
}

// True when the sprite belongs to one of the swaps. The last piece to arrive ends its swap.
bool CandyLayer::finishPair(MoveableSprite* sprite, std::vector<Pair>& pairs, const std::function<void(const Pair&)>& done) {
    const auto found = std::find_if(pairs.begin(), pairs.end(), [sprite](const Pair& pair) { return pair.contains(sprite); });
    if (found == pairs.end()) return false;
    const Pair pair = *found;
    for (const MoveableSprite* piece : pair) {
        if (piece->getElementData()->getElementStatus() != kElementStatusSwapped) return true;
    }
    pairs.erase(found);
    for (MoveableSprite* piece : pair) {
        piece->unlock();
        piece->setZOrder(getElementZOrder(piece));
        piece->getElementData()->setElementStatus(kElementStatusIdle);
    }
    done(pair);
    return true;
}

void CandyLayer::moveableSpriteExchangeDone(MoveableSprite* sprite) {
    sprite->setIsLock(true);
    sprite->getElementData()->setElementStatus(kElementStatusSwapped);
    const bool isForward = finishPair(sprite, exchangingPairs, [this](const Pair& pair) {
        if (pair.size() == 1) didExchangeSingleElement(pair.at(0));
        else didExchangeElements(pair);
    });
    if (isForward) return;
    finishPair(sprite, exchangingBackPairs, [this](const Pair& pair) {
        for (const MoveableSprite* piece : pair) {
            if (piece->getElementData()->getElementType() == kElementDoll) unblockCars(piece->getRow(), piece->getCol(), true);
        }
        if (pair.size() == 1) clearMatch(pair.at(0), true);
        else didExchangeElementsBack(pair);
        if (GameLayer* scene = GameController::sharedInstance()->getCurrentGamelayer()) scene->showGuideStepAgain();
    });
}

// The result of a swap

void CandyLayer::startTurn() {
    GameController* rules = GameController::sharedInstance();
    moveCar(false);
    rules->checkAndSpreadButter();
    rules->getCurrentGameData()->setButterWillSpread(true);
}

static ElementMatchingQueue* createQueue(GroupMatchingElements* group) {
    ElementMatchingQueue* queue = ElementMatchingQueue::create();
    queue->addGroupElements(group);
    return queue;
}

bool CandyLayer::clearMatch(ElementSprite* sprite, bool addComboStep) {
    auto* group = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, sprite->getElementData(), true, false);
    if (group) clearElements(createQueue(group), addComboStep);
    return group;
}

void CandyLayer::didExchangeElements(const Pair& pair) {
    GameController* rules = GameController::sharedInstance();
    MoveableSprite *moved = pair.at(0), *partner = pair.at(1);
    if (!moved->isAtRest() || !partner->isAtRest()) return;
    if (!checkSpecialExchange(moved, partner)) {
        GroupMatchingElements* groups[2];
        for (int i = 0; i < 2; ++i) {
            groups[i] = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, pair.at(i)->getElementData(), true, false);
        }
        bool hasStarted = false;
        for (int i = 0; i < 2; ++i) {
            MoveableSprite* piece = pair.at(i);
            if (!groups[i] && !triggersOnAnySwap(piece)) continue;
            if (!hasStarted) startTurn();
            if (groups[i]) {
                clearElements(createQueue(groups[i]), !hasStarted);     // a move counts as one step of the combo
            } else {
                // Asked only now, since the match of the moved piece may have brought water to its cell.
                const bool watered = rules->isWatered(moved->getRow(), moved->getCol()) || rules->isWatered(partner->getRow(), partner->getCol());
                if (watered) piece->getElementData()->setCanSpreadWater(true);
                clearSingleEffect(dynamic_cast<EffectSprite*>(piece));
            }
            hasStarted = true;
        }
        if (!hasStarted) return exchangeElementsBack(moved, partner);
        for (MoveableSprite* piece : pair) {
            if (auto* doll = dynamic_cast<DollSprite*>(piece)) collectDoll(doll);
        }
    }
    rules->oneElementSwapped();
}

void CandyLayer::didExchangeSingleElement(MoveableSprite* sprite) {
    GameController* rules = GameController::sharedInstance();
    const int row = sprite->getRow(), col = sprite->getCol();
    const int backRow = sprite->getExchangeBackRow(), backCol = sprite->getExchangeBackCol();
    auto* group = CandyMatchingUtil::checkNormalMatching(m_elementsLayerData, sprite->getElementData(), true, false);
    if (!group && !triggersOnAnySwap(sprite)) return exchangeElementsBack(sprite, backRow, backCol);
    startTurn();
    if (group) {
        clearElements(createQueue(group), true);
    } else {
        if (rules->isWatered(row, col) || rules->isWatered(backRow, backCol)) sprite->getElementData()->setCanSpreadWater(true);
        clearSingleEffect(dynamic_cast<EffectSprite*>(sprite));
    }
    emptyTiles.erase(GameKey::getKey(row, col));
    if (TileData* tile = getTile(row, col)) tile->setIsDeadTile(false);
    if (!getElementSprite(backRow, backCol)) addTileDataToEmptyVector(getTile(backRow, backCol));
    rules->oneElementSwapped();
}

// Swaps that are undone

void CandyLayer::slideBackToCell(MoveableSprite* sprite, bool front) {
    const Vec2 place = getTilePos(sprite->getRow(), sprite->getCol());
    sprite->runExchangeAction(place, front);
    if (sprite->getElementData()->getElementStatus() == kElementStatusSwapping) return;
    sprite->setPosition(place);                             // the piece can't move now: its swap ends at once
    moveableSpriteExchangeDone(sprite);
}

void CandyLayer::exchangeElementsBack(MoveableSprite* moved, MoveableSprite* partner) {
    if (!moved->isAtRest() || !partner->isAtRest()) return;
    swapCells(moved, partner);
    Pair pair;
    pair.add(moved);
    pair.add(partner);
    exchangingBackPairs.push_back(pair);
    for (MoveableSprite* piece : pair) {                    // the one that was behind is in front now
        const bool front = !piece->getIsExchangeFront();
        if (front) piece->setZOrder(kSwapZ);
        slideBackToCell(piece, front);
    }
}

void CandyLayer::exchangeElementsBack(MoveableSprite* sprite, int row, int col) {
    if (!sprite->isAtRest() || getElementSprite(row, col)) return;      // a refill was faster: the piece stays
    const int leftRow = sprite->getRow(), leftCol = sprite->getCol();
    leaveCell(leftRow, leftCol);
    sprite->setRow(row);
    sprite->setCol(col);
    enterElement(sprite);
    Pair single;
    single.add(sprite);
    exchangingBackPairs.push_back(single);
    addTileDataToEmptyVector(getTile(leftRow, leftCol));
    setIsReparing(true);
    slideBackToCell(sprite, false);
}

void CandyLayer::didExchangeElementsBack(const Pair& pair) {
    if (!pair.at(0)->isAtRest() || !pair.at(1)->isAtRest() || checkSpecialExchange(pair.at(0), pair.at(1))) return;
    for (MoveableSprite* piece : pair) clearMatch(piece, true);
}

// Special pieces

void CandyLayer::clickOnEffect(EffectSprite* effect) {
    if (!effect || !effect->isAtRest()) return;
    GameController* rules = GameController::sharedInstance();
    beginMove();
    startTurn();
    if (rules->isWatered(effect->getRow(), effect->getCol())) effect->getElementData()->setCanSpreadWater(true);
    clearSingleEffect(effect);
    rules->oneElementSwapped();
}

static ClearCause getCause(EffectType type) {
    switch (type) {
        case kEffectRow: return kClearRow;
        case kEffectCol: return kClearCol;
        case kEffectBomb: return kClearBomb;
        case kEffectMissile: return kClearMissile;
        case kEffectSameColor: return kClearSameColor;
        default: return kClearMatch;
    }
}

void CandyLayer::triggerEffect(EffectSprite* effect, float delay) {
    EffectData* data = effect->getEffectData();
    setSameEffectCanClear(effect);
    data->setClearByElementData(nullptr);
    data->setClearDelay(delay);
    data->setComboWhenClear(GameController::sharedInstance()->getCombo());
    data->setClearCause(getCause(data->getEffectType()));
    effect->clear();
}

void CandyLayer::clearSingleEffect(EffectSprite* effect) {
    if (!effect) return;
    const int row = effect->getRow(), col = effect->getCol();
    GameController::sharedInstance()->triggerClear(row, col, 0, kClearMatch, row, col);
    triggerEffect(effect, 0);
}
