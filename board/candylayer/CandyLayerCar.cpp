#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/CarRoadLayer.h"
#include "board/elements/CarSprite.h"
#include "board/elements/DollSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/RingBox.h"

using namespace engine;

static constexpr int kRoadZ = -3;                   // below the lines of bows and ties

static int getKey(const Cell& cell) { return GameKey::getKey(cell.row, cell.col); }
static Cell getCell(const ElementSprite* sprite) { return {sprite->getRow(), sprite->getCol()}; }

void CandyLayer::refreshCarLine() {
    if (!carRoadLayer) {
        carRoadLayer = CarRoadLayer::create();
        carRoadLayer->setCascadesOpacity(true);
        carRoadLayer->setContentSize(getContentSize());
        addChild(carRoadLayer, kRoadZ);
    }
    carRoadLayer->refreshRoad(m_elementSprites, rollingCars.get());
}

bool CandyLayer::moveCar(bool atStart) {
    bool hasStarted = false;
    eachCell([&](int row, int col) {
        auto* car = dynamic_cast<CarSprite*>(getElementSprite(row, col));
        if (!car) return;
        if (atStart) car->setIsReachedEdge(false);
        if (car->getCarData()->getClearCount() < 1 || rollingCars.has(car) || car->getIsReachedEdge() || car->getIsBlocked()) return;
        car->setIsLock(true);
        car->resetClearedNearGroupID();
        rollingCars.add(car);
        setIsNeedCheck();
        hasStarted = true;
    });
    return hasStarted;
}

// One step

// The next cell of the car's road. Null at the end of the road, and for a car that isn't on its road.
static const TilePos* getNextOnRoad(const CarSprite* car) {
    const CellList& road = car->getCarData()->getAllLinePos();
    const int index = road.find(car->getRow(), car->getCol());
    return index < 0 ? nullptr : road.at(index + 1);
}

// Pieces that a car can't clear. `isFrozen` is for a piece inside a barrier: some pieces would still block the car once
// the barrier is gone.
static bool withstandsCars(const ElementData* piece, bool isFrozen = false) {
    switch (piece->getElementType()) {
        case kElementLipstickBox:
        case kElementFridge:
        case kElementGasCan:
        // No hit removes these four.
        case kElementPhonograph:
        case kElementCrystal:
        case kElementJackBox:
        case kElementDuck: return true;
        case kElementTie:
        case kElementChampagneBox:
        case kElementDoll:
        case kElementCar: return isFrozen;
        case kElementRingBox: {
            const ElementData* inside = dynamic_cast<const RingBoxData*>(piece)->getElementInside();
            return inside && withstandsCars(inside, true);
        }
        default: return false;
    }
}

// Whether the car's road ends in this garage. The garage of another car may also stand on the road.
static bool isHeadingFor(const CarSprite* car, const CarSprite* garage) {
    const CellList& road = car->getCarData()->getAllLinePos();
    const TilePos* end = road.at(road.size() - 1);
    return garage->getCarData()->getIsEnd() && end && garage->getCarData()->isOccupyTile(end->getRow(), end->getCol());
}

bool CandyLayer::isCarBlocked(CarSprite* car, const Cell& next) const {
    const TileData* tile = getTile(next.row, next.col);
    if (tile && tile->getIsCovered()) return true;
    if (isCarComing(next)) return true;
    const ElementSprite* piece = getElementSprite(next.row, next.col);
    if (!piece) return false;
    if (withstandsCars(piece->getElementData())) return true;
    const ElementStatus status = piece->getElementData()->getElementStatus();
    switch (piece->getElementData()->getElementType()) {
        case kElementTie: return status == kElementStatusIdle || status == kElementStatusHit;
        case kElementChampagneBox: return status == kElementStatusIdle;
        case kElementDoll: return status != kElementStatusIdle || getElementSprite(car->getRow(), car->getCol()) != car;
        case kElementCar: return !isHeadingFor(car, dynamic_cast<const CarSprite*>(piece));
        default: return false;
    }
}

// True when a rolling car is on this cell or on its way there. Another piece may still be on it.
bool CandyLayer::isCarComing(const Cell& cell) const {
    const Vector<CarSprite*>& cars = rollingCars.get();
    return std::any_of(cars.begin(), cars.end(), [&cell](const CarSprite* car) { return getCell(car) == cell; });
}

// True while the piece on the car's next cell is being swapped. The car waits, because the swap may be undone.
bool CandyLayer::isSwapAhead(const CarSprite* car) const {
    const TilePos* next = getNextOnRoad(car);
    const ElementSprite* piece = next ? getElementSprite(next->getRow(), next->getCol()) : nullptr;
    const ElementStatus status = piece ? piece->getElementData()->getElementStatus() : kElementStatusIdle;
    return status == kElementStatusSwapping || status == kElementStatusSwapped;
}

void CandyLayer::enterCar(CarSprite* car) {
    emptyTiles.erase(getKey(getCell(car)));
    enterElement(car);
}

void CandyLayer::clearForCar(ClearableSprite* piece, CarSprite* car, float delay) {
    const bool isPaused = elementStopRepairIgnoreAnything(piece, false);
    setSameEffectCanClear(piece);
    ClearableElementData* data = piece->getClearableElementData();
    // The piece must not take this for a second hit of the match that hit it last.
    if (piece->isAtRest()) data->setClearByElementData(nullptr);
    if (piece->canClearNow()) {
        data->setClearDelay(delay);
        data->setClearByElementData(car ? car->getCarData() : nullptr);
        data->setClearCause(kClearNextToClear);
        piece->clearCompletely();
        carBlockingSprites.remove(piece);
    } else if (!dynamic_cast<CarSprite*>(piece)) {
        carBlockingSprites.add(piece);
        if (isPaused) elementResumeRepair(dynamic_cast<MoveableSprite*>(piece));
    }
}

Vector<CarSprite*> CandyLayer::moveCarOneTile(CarSprite* car) {
    constexpr float kHalfStep = kCarRollTimePerTile * 0.5f;
    GameController* rules = GameController::sharedInstance();
    CarData* data = car->getCarData();
    if (data->getClearCount() < 1) return {};
    const Cell from = getCell(car);
    const TilePos* step = getNextOnRoad(car);
    if (!step) {
        data->setClearCount(0);
        return {};
    }
    const Cell next{step->getRow(), step->getCol()};
    if (!inArea(next)) {
        car->setIsReachedEdge(true);
        return {};
    }
    if (isCarBlocked(car, next)) {
        car->setIsBlocked(true);
        Vector<CarSprite*>& waiting = blockedCars[getKey(next)];
        if (!waiting.contains(car)) waiting.add(car);
        return {};
    }

    car->setIsRolling(true);
    const Direction before = data->getCurrentDirection();
    rules->clearCloud(next.row, next.col, kHalfStep, true, false);
    const bool wasEntered = getElementSprite(from.row, from.col) == car;
    data->setClearCount(data->getClearCount() - 1);
    data->setRow(next.row);
    data->setCol(next.col);
    const Direction after = data->getCurrentDirection();
    const float delay = before == after ? kHalfStep : 0.3f / kGameSpeedScale;
    rules->triggerClear(next.row, next.col, delay, next.row == from.row ? kClearCarAlongRow : kClearCarAlongCol, from.row, from.col);

    ElementSprite* piece = getElementSprite(next.row, next.col);
    auto* garage = dynamic_cast<CarSprite*>(piece);
    if (auto* doll = dynamic_cast<DollSprite*>(piece)) {
        exchangeCarAndElement(car, doll, from.row, from.col);
    } else {
        if (wasEntered) freeCell(from.row, from.col);
        if (!piece) enterCar(car);
        else if (auto* obstacle = dynamic_cast<ClearableSprite*>(piece)) clearForCar(obstacle, car, delay);
    }
    refreshCarLine();

    const Vec2 place = getTilePos(next.row, next.col);
    const auto stop = [car] {
        car->refreshSprite();
        car->setIsRolling(false);
    };
    if (garage) {
        garage->collectCar(toWorld(place), car);
        garage->run(Sequence::create({Delay::create(kCarRollTimePerTile), Call::create(stop)}));
    } else if (before != after) {
        car->playTurnAni(before, after, place);
    } else {
        car->run(Sequence::create({MoveTo::create(kCarRollTimePerTile, place), Call::create(stop)}));
    }
    return unblockCars(from.row, from.col, false);
}

void CandyLayer::exchangeCarAndElement(CarSprite* car, ElementSprite* piece, int row, int col) {
    if (piece == gloveSprite) cancelTheGlove();
    const RefPtr<ElementSprite> kept(piece);
    leaveCell(row, col);
    leaveCell(piece->getRow(), piece->getCol());
    piece->setRow(row);
    piece->setCol(col);
    enterElement(piece);
    enterElement(car);
    piece->setIsLock(true);
    piece->getElementData()->setElementStatus(kElementStatusHit);
    piece->run(Sequence::create({MoveTo::create(kCarRollTimePerTile, getTilePos(row, col)), Call::create([this, piece] {
                                     piece->unlock();
                                     piece->getElementData()->setElementStatus(kElementStatusIdle);
                                     // The next car on this road can go on.
                                     unblockCars(piece->getRow(), piece->getCol(), true);
                                     if (auto* doll = dynamic_cast<DollSprite*>(piece)) collectDoll(doll);
                                 })}));
}

// Each frame

void CandyLayer::handleCarRoll() {
    for (ClearableSprite* piece : carBlockingSprites.copy()) {
        clearForCar(piece, nullptr, 0);
        // The piece can't be cleared when it has fallen below a cloud. It needn't be, if no car comes to its new cell.
        if (piece->isAtRest() && !isCarComing(getCell(piece))) carBlockingSprites.remove(piece);
    }
    Vector<CarSprite*> cars = rollingCars.copy();
    while (!cars.empty()) {
        Vector<CarSprite*> released;
        for (CarSprite* car : cars) while (checkCar(car, released)) {}
        cars.clear();
        for (CarSprite* car : released) {
            if (rollingCars.has(car)) continue;
            car->setIsLock(true);
            car->resetClearedNearGroupID();
            rollingCars.add(car);
            cars.add(car);
        }
    }
}

void CandyLayer::stopCar(CarSprite* car) {
    car->unlock();
    if (car->getIsBlocked()) car->playWaitAni();
    else car->playMoveEndAni();
    rollingCars.remove(car);
}

// True when the car can go on at once.
bool CandyLayer::checkCar(CarSprite* car, Vector<CarSprite*>& released) {
    if (car->getIsWaitngForCause()) return false;
    const Cell cell = getCell(car);
    ElementSprite* piece = getElementSprite(cell.row, cell.col);
    if (!piece) enterCar(car);                              // the piece on the new cell is gone now
    if (car->getIsRolling()) return false;
    if (car->getIsWaitngForDes()) {
        if (piece) {
            const ElementStatus status = piece->getElementData()->getElementStatus();
            auto* obstacle = dynamic_cast<ClearableSprite*>(piece);
            if (obstacle && status != kElementStatusClearing && status != kElementStatusCleared) clearForCar(obstacle, car, 0);
            return false;
        }
        car->setIsWaitngForDes(false);
        for (const auto& [key, waiting] : blockedCars) {    // the car can change places with a doll now
            const Vec2 blocked = GameKey::getRowCol(key);
            const int row = static_cast<int>(blocked.x), col = static_cast<int>(blocked.y);
            if (!waiting.contains(car) || !dynamic_cast<DollSprite*>(getElementSprite(row, col))) continue;
            unblockCars(row, col, false);
            return true;
        }
        stopCar(car);
        return false;
    }

    if (isSwapAhead(car)) return false;
    for (CarSprite* other : moveCarOneTile(car)) if (!released.contains(other)) released.add(other);
    if (car->getIsRolling()) return false;
    const CellList& road = car->getCarData()->getAllLinePos();
    const TilePos* end = road.at(road.size() - 1);
    if (end && cell == Cell{end->getRow(), end->getCol()}) {
        arriveAtEnd(car);
    } else if (!piece || piece == car) {
        stopCar(car);
    } else {
        car->setIsWaitngForDes(true);
    }
    refreshCarLine();
    return false;
}

void CandyLayer::arriveAtEnd(CarSprite* car) {
    const RefPtr<CarSprite> kept(car);
    rollingCars.remove(car);                                // has to come first, or the cell wouldn't be refilled
    const Cell cell = getCell(car);
    ElementSprite* piece = getElementSprite(cell.row, cell.col);
    auto* garage = dynamic_cast<CarSprite*>(piece);
    GameController* rules = GameController::sharedInstance();
    if (garage && garage != car) {
        if (checkCupCanBeRemoved(garage, car)) {
            const GameAnimation effect = garage->getCarData()->getIsBig() ? kAnimationBigGarageClear : kAnimationGarageClear;
            AnimationController::sharedInstance()->playSpineAnimation(effect, garage->getWorldCenter(), nullptr);
            garage->garageDisappear();
            clearingSprites.add(garage);
        }
        rules->checkElementCanBeCollected(car, 0);
        car->playMoveEndAni();
    } else {
        rules->checkElementCanBeCollected(car, 0);
        if (!piece || piece == car) freeCell(cell.row, cell.col);
        car->removeFromParent();
    }
    setIsNeedCheck();
    unblockCars(cell.row, cell.col, false);
}

// Lets cars go on when the piece that blocked them has fallen on, left on a belt or lost its lock.
void CandyLayer::releaseCars() {
    const auto blocked = blockedCars;
    for (const auto& [key, cars] : blocked) {
        const Vec2 place = GameKey::getRowCol(key);
        const Cell cell{static_cast<int>(place.x), static_cast<int>(place.y)};
        if (!isCarBlocked(cars.at(0), cell)) unblockCars(cell.row, cell.col, false);
    }
}

Vector<CarSprite*> CandyLayer::unblockCars(int row, int col, bool moveNow) {
    const auto found = blockedCars.find(GameKey::getKey(row, col));
    if (found == blockedCars.end()) return {};
    const Vector<CarSprite*> cars = found->second;
    blockedCars.erase(found);
    for (CarSprite* car : cars) car->setIsBlocked(false);
    if (moveNow) moveCar(false);
    return cars;
}

// Ends of roads

template <class Cars, class Test>
static bool anyCar(const Cars& cars, const Test& test) {
    return std::any_of(cars.begin(), cars.end(), test);
}

bool CandyLayer::checkCupCanBeRemoved(const CarSprite* garage, const CarSprite* car) const {
    if (!garage || !garage->getCarData()->getIsEnd()) return true;
    const auto isHeadingThere = [&](const CarSprite* other) {
        return other && other != garage && other != car && !other->getCarData()->getIsEnd() && isHeadingFor(other, garage);
    };
    return !anyCar(rollingCars.get(), isHeadingThere) && !anyCar(m_elementSprites, [&](const auto& entry) {
        return isHeadingThere(dynamic_cast<const CarSprite*>(entry.second));
    });
}

void CandyLayer::cupDidClear(CarSprite* garage) {
    const RefPtr<CarSprite> kept(garage);
    const Cell cell = getCell(garage);
    const int size = garage->getCarData()->getIsBig() ? 2 : 1;
    for (int row = cell.row; row < cell.row + size; ++row) {
        for (int col = cell.col; col < cell.col + size; ++col) freeCell(row, col);
    }
    garage->removeFromParent();
}

bool CandyLayer::checkCarAllReachEdge() const {
    const ElementsLayerData& area = *m_elementsLayerData;
    bool hasCar = false, allAtEdge = true;
    eachCell([&](int row, int col) {
        const auto* car = dynamic_cast<CarSprite*>(getElementSprite(row, col));
        if (!car || car->getCarData()->getIsEnd()) return;
        hasCar = true;
        const CellList& road = car->getCarData()->getAllLinePos();
        const TilePos* end = road.at(road.size() - 1);
        if (!end || inArea({end->getRow(), end->getCol()})) allAtEdge = false;
        else if (end->getRow() >= area.getCurEndRow()) allAtEdge = allAtEdge && row == area.getCurEndRow() - 1;
        else if (end->getRow() < area.getCurStartRow()) allAtEdge = allAtEdge && row == area.getCurStartRow();
        else if (end->getCol() >= area.getCurEndCol()) allAtEdge = allAtEdge && col == area.getCurEndCol() - 1;
        else allAtEdge = allAtEdge && col == area.getCurStartCol();
    });
    return hasCar && allAtEdge;
}
