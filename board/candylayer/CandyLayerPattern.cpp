#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/ContainerSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "board/sprites/EffectSprite.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Bow.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Firework.h"
#include "level/model/elements/Luggage.h"
#include "level/model/elements/Tie.h"
#include "services/sound/SoundManager.h"

using namespace engine;

void CandyLayer::checkCandyEffect(EffectSprite* effect) {
    EffectData* data = effect->getEffectData();
    if (data->getElementStatus() != kElementStatusClearing) return;
    const int row = data->getRow(), col = data->getCol();
    switch (data->getEffectType()) {
        case kEffectRow: return clearRowElements(row, col, 0, data, true, false);
        case kEffectCol: return clearColElements(row, col, 0, data, true, false);
        case kEffectBomb: return clearNxNElements(row, col, kBoomBomb, 0, data, true, false);
        case kEffectMissile:
            clearMissileAroundElements(row, col, data, 1);
            return MissileController::sharedInstance()->clearMissile(effect, kEffectNone);
        case kEffectSameColor: return clearSameElements(effect);
        default: return;
    }
}

// What stops a clear

bool CandyLayer::checkIfStopRowCol(const ElementSprite* sprite) {
    const ElementData* data = sprite ? sprite->getElementData() : nullptr;
    return data && data->getElementType() == kElementTyre && data->getElementStatus() != kElementStatusClearing && !data->getIsCovered()
        && !data->getIsClouded();
}

// An obstacle lets water pass only when the present hit clears it.
static bool stopsWater(const ElementData* piece) {
    if (piece->getLockLevel() > 0 || piece->getWrapperLevel() > 0) return true;
    const bool goes = piece->getElementStatus() == kElementStatusClearing;
    switch (piece->getElementType()) {
        case kElementLuggage: return !goes || dynamic_cast<const LuggageData*>(piece)->getLuggageLevel() != 1;
        case kElementTie: return !goes || dynamic_cast<const TieData*>(piece)->getTieLevel() != 1;
        case kElementBow: return !goes || dynamic_cast<const BowData*>(piece)->getBowLevel() != 1;
        case kElementFirework: return dynamic_cast<const FireworkData*>(piece)->getFireworkLevel() != 1;
        case kElementCandy:
        case kElementEffect: return false;
        default: return true;
    }
}

bool CandyLayer::checkIfStopWaterSpreading(int row, int col) const {
    const ElementData* piece = m_elementsLayerData->getElementData(row, col);
    if (piece && stopsWater(piece)) return true;
    const TileData* tile = getTile(row, col);
    return (tile && tile->getIsCovered()) || GameController::sharedInstance()->isClouded(row, col);
}

bool CandyLayer::checkIfStopFlowerClear(int row, int col) const {
    const TileData* tile = getTile(row, col);
    return getElementSprite(row, col) || (tile && tile->getIsCovered());
}

// Hits

bool CandyLayer::willSpreadWater(const Cell& origin, const ClearableElementData* source, bool clearOrigin, bool spreadWater) const {
    if (spreadWater || (source && source->getCanSpreadWater())) return true;
    return clearOrigin && GameController::sharedInstance()->isWatered(origin.row, origin.col)
        && !checkIfStopWaterSpreading(origin.row, origin.col);
}

// An effect may hit several cells of a fridge or gas can. It still takes only one of the pieces inside.
static void hitAgain(ClearableSprite* piece, float delay, ClearableElementData* source) {
    const ElementType type = piece->getElementData()->getElementType();
    if (type != kElementFridge && type != kElementGasCan) return piece->additionalClear(delay);
    ClearableElementData* data = piece->getClearableElementData();
    if (data->getClearByElementData() == source) return;
    data->setClearByElementData(source);
    dynamic_cast<ContainerSprite*>(piece)->additionalClear(delay, kElementColorNone);
}

static void giveHit(ClearableSprite* piece, float delay, ClearCause cause, ClearableElementData* source) {
    ClearableElementData* data = piece->getClearableElementData();
    data->setClearDelay(delay);
    data->setClearByElementData(source);
    data->setComboWhenClear(source ? source->getComboWhenClear() : GameController::sharedInstance()->getCombo());
    data->setClearCause(cause);
    piece->clear();
}

void CandyLayer::hitPiece(ClearableSprite* piece, float delay, const Hit& hit) {
    if (!piece) return;
    if (hit.firesSameColor) setSameEffectCanClear(piece);
    if (!piece->getElementData()->getCanClear()) return;
    const RefPtr<ClearableSprite> kept(piece);
    const bool isPaused = elementStopRepairIgnoreAnything(piece, hit.pausesOnlyClose);
    if (piece->isAtRest()) giveHit(piece, delay, hit.cause, hit.source);
    else hitAgain(piece, delay, hit.source);
    // A piece that has refused the hit falls on.
    if (isPaused && piece->isAtRest()) elementResumeRepair(dynamic_cast<MoveableSprite*>(piece));
}

void CandyLayer::hitCell(const Cell& cell, float delay, const Hit& hit) {
    GameController* rules = GameController::sharedInstance();
    if (hit.spreadsWater && !checkIfStopWaterSpreading(cell.row, cell.col)) rules->addWaterDirectly(cell.row, cell.col, delay);
    if (!checkIfStopFlowerClear(cell.row, cell.col)) rules->clearFlower(cell.row, cell.col, delay);
    rules->triggerClear(cell.row, cell.col, delay, hit.cause, hit.origin.row, hit.origin.col);
    hitPiece(getClearable(cell), delay, hit);
}

// Hits the cell where an effect begins. The piece there is usually the special piece itself, which is already busy.
void CandyLayer::hitOrigin(const Hit& hit, float delay, bool clearOrigin, float delayWhenBusy) {
    GameController* rules = GameController::sharedInstance();
    const int row = hit.origin.row, col = hit.origin.col;
    if (hit.spreadsWater && clearOrigin && !checkIfStopWaterSpreading(row, col)) rules->addWaterDirectly(row, col, delay);
    if (!checkIfStopFlowerClear(row, col)) rules->clearFlower(row, col, delay);
    if (!clearOrigin) return;
    rules->triggerClear(row, col, delay, hit.cause, row, col);
    ClearableSprite* piece = getClearable(hit.origin);
    if (hit.firesSameColor) setSameEffectCanClear(piece);
    if (!piece || !piece->getElementData()->getCanClear()) return;
    if (piece->isAtRest()) giveHit(piece, delay, hit.cause, hit.source);
    else piece->additionalClear(delayWhenBusy);
}

// Beams

// How long the cells of a beam stay closed to refills.
static float getClosedTime(bool row, const Cell& origin) {
    const int longest = row ? std::max(origin.col - 1, 10 - origin.col) : std::max(origin.row - 1, 8 - origin.row);
    return 2 * kHalfCommonDisappearTime + static_cast<float>(longest) * kRowColDelay + kRowColInitDelay;
}

// Hits the cells from `distance` to the edge of the area. Returns the distance of the piece that stops the beam, or -1.
int CandyLayer::sweep(Direction direction, int distance, float delay, Hit hit, float closedFor, WaterPickup pickup) {
    const GameController* rules = GameController::sharedInstance();
    for (Cell cell = hit.origin.next(direction, distance); inArea(cell); cell = cell.next(direction), ++distance) {
        const float arrival = kRowColInitDelay + delay + static_cast<float>(distance) * kRowColDelay;
        const bool stops = checkIfStopRowCol(getElementSprite(cell.row, cell.col));
        hitCell(cell, arrival, hit);
        forbiddenTileTemporary(cell.row, cell.col, closedFor);
        if (pickup != WaterPickup::None && rules->isWatered(cell.row, cell.col) && !checkIfStopWaterSpreading(cell.row, cell.col)) {
            const ElementData* piece = m_elementsLayerData->getElementData(cell.row, cell.col);
            const bool isOpen = !piece || (piece->getElementType() == kElementCandy && piece->getElementStatus() == kElementStatusClearing);
            if (isOpen || pickup == WaterPickup::Any) hit.spreadsWater = true;
        }
        if (stops) return distance;
    }
    return -1;
}

void CandyLayer::playBeam(bool row, const Cell& origin, int before, int after, float delay) {
    AnimationController::sharedInstance()->playClearRowColAnimation(row, getWorldPos(origin.row, origin.col), before, after, delay);
    const auto playStop = [&](Direction direction, int cells) {
        if (cells < 0) return;
        const Cell cell = origin.next(direction, cells);
        callAfter(kRowColDelay * static_cast<float>(cells) + kRowColInitDelay + delay, [place = getWorldPos(cell.row, cell.col)] {
            AnimationController::sharedInstance()->playSpineAnimation(kAnimationLineHit, place, nullptr);
        });
    };
    playStop(row ? kDirectionRight : kDirectionDown, after);
    playStop(row ? kDirectionLeft : kDirectionUp, before);
}

void CandyLayer::sweepBothWays(bool row, float delay, const Hit& hit, WaterPickup pickup) {
    const float closedFor = getClosedTime(row, hit.origin);
    const int after = sweep(row ? kDirectionRight : kDirectionDown, 1, delay, hit, closedFor, pickup);
    const int before = sweep(row ? kDirectionLeft : kDirectionUp, 1, delay, hit, closedFor, pickup);
    playBeam(row, hit.origin, before, after, delay);
}

void CandyLayer::clearLine(bool row, const Cell& origin, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater) {
    if (!inArea(origin)) return;
    Hit hit{row ? kClearRow : kClearCol, source, origin};
    hit.spreadsWater = willSpreadWater(origin, source, clearOrigin, spreadWater);
    hitOrigin(hit, delay, clearOrigin, delay);
    if (clearOrigin) forbiddenTileTemporary(origin.row, origin.col, getClosedTime(row, origin) + (row ? delay : 0));
    sweepBothWays(row, delay, hit, WaterPickup::OpenCells);
}

void CandyLayer::clearRowElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater) {
    clearLine(true, {row, col}, delay, source, clearOrigin, spreadWater);
}

void CandyLayer::clearColElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater) {
    clearLine(false, {row, col}, delay, source, clearOrigin, spreadWater);
}

void CandyLayer::clearCrossElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater) {
    const Cell origin{row, col};
    if (!inArea(origin)) return;
    Hit hit{kClearBomb, source, origin};
    hit.firesSameColor = true;
    hit.spreadsWater = willSpreadWater(origin, source, clearOrigin, spreadWater);
    hitOrigin(hit, delay, clearOrigin, delay);
    if (clearOrigin) forbiddenTileTemporary(row, col, std::max(getClosedTime(true, origin), getClosedTime(false, origin)));
    hit.cause = kClearRow;
    sweepBothWays(true, delay, hit, WaterPickup::None);
    hit.cause = kClearCol;
    sweepBothWays(false, delay, hit, WaterPickup::None);
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationCrossClear, getWorldPos(row, col), nullptr);
}

// The rows first, then the columns.
void CandyLayer::clear3RowColElements(int row, int col, float delay, ClearableElementData* source, bool clearOrigin, bool spreadWater) {
    GameController* rules = GameController::sharedInstance();
    const bool watered = willSpreadWater({row, col}, source, clearOrigin, spreadWater);
    for (const int line : {row + 1, row - 1, row}) clearRowElements(line, col, delay, source, true, false);
    const float later = delay + 0.43f / kGameSpeedScale;
    callAfter(delay, [] { SoundManager::playEffect(kSoundRowCol); });
    callAfter(later, [] { SoundManager::playEffect(kSoundRowCol); });
    for (int i = col - 1; i <= col + 1; ++i) {
        if (i < m_elementsLayerData->getCurStartCol() || i >= m_elementsLayerData->getCurEndCol()) continue;
        Hit hit{kClearCol, source, {row, i}};
        hit.spreadsWater = watered;
        for (const int line : {row, row + 1, row - 1}) rules->triggerClear(line, i, later, kClearCol, row, i);
        const auto sweepTowards = [&](Direction direction) {
            const Cell first = hit.origin.next(direction);
            if (checkIfStopRowCol(getElementSprite(first.row, first.col))) return 1;
            return sweep(direction, 2, later, hit, getClosedTime(false, hit.origin), WaterPickup::Any);
        };
        const int below = sweepTowards(kDirectionDown), above = sweepTowards(kDirectionUp);
        playBeam(false, hit.origin, above, below, later);
    }
}

// Bombs

void CandyLayer::clearNxNElements(int row, int col, BoomLevel level, float delay, ClearableElementData* source, bool clearOrigin,
                                  bool spreadWater) {
    const Cell origin{row, col};
    Hit hit{kClearBomb, source, origin};
    hit.spreadsWater = willSpreadWater(origin, source, clearOrigin, spreadWater);
    hitOrigin(hit, delay, clearOrigin, 0);
    hit.pausesOnlyClose = true;
    const float start = delay + 0.16f / kGameSpeedScale;
    for (int down = -level - 1; down <= level + 1; ++down) {
        for (int right = -level - 1; right <= level + 1; ++right) {
            // A square, and three more cells in the middle of each side.
            const int far = std::max(std::abs(down), std::abs(right)), near = std::min(std::abs(down), std::abs(right));
            const Cell cell{row + down, col + right};
            if (far == 0 || (far > level && near > 1) || !inArea(cell)) continue;
            hitCell(cell, start + kBombWaveDelay * std::hypot(static_cast<float>(down), static_cast<float>(right)), hit);
        }
    }
}
