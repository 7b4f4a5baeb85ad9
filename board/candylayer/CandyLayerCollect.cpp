#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/CarSprite.h"
#include "board/elements/ChampagneBoxSprite.h"
#include "board/elements/ChampagneSprite.h"
#include "board/elements/CrystalSprite.h"
#include "board/elements/DollSprite.h"
#include "board/elements/DuckSprite.h"
#include "board/elements/PinataCandySprite.h"
#include "board/elements/PinataSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/CandySprite.h"
#include "engine/base/Random.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/ChampagneBox.h"
#include "level/model/elements/Crystal.h"
#include "level/model/elements/Duck.h"
#include "level/model/elements/Pinata.h"
#include "level/model/elements/PinataCandy.h"
#include "services/sound/SoundManager.h"

using namespace engine;

static constexpr Direction kAround[] = {kDirectionDown, kDirectionUp, kDirectionRight, kDirectionLeft};

// Removes up to `count` random items from the list and returns them.
template <class T>
static std::vector<T> pickSome(std::vector<T>& from, size_t count) {
    std::shuffle(from.begin(), from.end(), Random::getGenerator());
    const size_t left = from.size() - std::min(count, from.size());
    std::vector<T> picked(from.begin() + static_cast<long>(left), from.end());
    from.resize(left);
    return picked;
}

// Dolls

void CandyLayer::collectDoll(DollSprite* doll) {
    const TileData* tile = getTile(doll->getRow(), doll->getCol());
    if (!tile || tile->getTileType() != kTileExit || !doll->isAtRest()) return;
    SoundManager::playEffect(kSoundElementDoll);
    doll->collect();
}

bool CandyLayer::checkDollAllReachEdge() const {
    bool hasDoll = false, allLeave = true;
    eachCell([&](int row, int col) {
        const auto* doll = dynamic_cast<DollSprite*>(getElementSprite(row, col));
        const TileData* tile = getTile(row, col);
        if (!doll || !tile || doll->getElementData()->getElementStatus() != kElementStatusIdle) return;
        hasDoll = true;
        const TileData* portal = tile->getExitPortalTileData();
        const Cell next = portal ? Cell{portal->getRow(), portal->getCol()} : Cell{row, col}.next(tile->getOutDirection());
        if (inArea(next)) allLeave = false;
    });
    return hasDoll && allLeave;
}

// Ducks

void CandyLayer::collectDuck(int row, int col, float delay) {
    auto* duck = dynamic_cast<DuckSprite*>(getElementSprite(row, col));
    if (!duck || !duck->isAtRest() || duck->getDuckData()->getIsCovered() || duck->getDuckData()->getIsClouded()) return;
    duck->getDuckData()->setClearDelay(delay);
    duck->collect();
}

void CandyLayer::checkDuckNeedCollect(int row, int col, float delay) {
    for (const Direction direction : kAround) {
        const Cell cell = Cell{row, col}.next(direction);
        if (inArea(cell) && GameController::sharedInstance()->isWatered(cell.row, cell.col)) return collectDuck(row, col, delay);
    }
}

void CandyLayer::checkCollectDuck(int row, int col, float delay) {
    for (const Direction direction : kAround) {
        const Cell cell = Cell{row, col}.next(direction);
        if (inArea(cell)) collectDuck(cell.row, cell.col, delay);
    }
}

// Champagne

bool CandyLayer::collectChampagne(ChampagneSprite* bottle) {
    ChampagneBoxSprite* box = nullptr;
    for (const auto& entry : m_elementSprites) {
        auto* open = dynamic_cast<ChampagneBoxSprite*>(entry.second);
        if (!box && open && open->getChampagneBoxData()->getIsOpen() && open->getChampagneBoxData()->canCollect()) box = open;
    }
    if (!box) return false;
    if (box->getElementData()->getElementStatus() != kElementStatusIdle) {
        if (collectingChampagnes.has(bottle)) return true;
        collectingChampagnes.add(bottle);
        advanceElementForEffect(bottle);
        bottle->beginToWait();
        return true;
    }
    bottle->disappear();
    const float arrival = AnimationController::sharedInstance()->playChampagneCollectAni(bottle, box, 0.1f);
    box->collect(bottle, arrival);
    box->setCollectDelay(std::max(box->getCollectDelay(), arrival + 0.1f));
    if (box->getChampagneBoxData()->isFull()) collectChampagneBox(box);
    return true;
}

void CandyLayer::collectChampagneBox(ChampagneBoxSprite* box) {
    GameController* rules = GameController::sharedInstance();
    const float delay = box->getCollectDelay() + 0.7f / kGameSpeedScale;
    rules->clearInOtherLayerWhenCandyClear(box);
    const bool isTaken = rules->checkElementCanBeCollected(box, delay);
    box->getElementData()->setElementStatus(kElementStatusClearing);
    box->setIsLock(true);
    ++collectingChampagneBoxCount;
    callAfter(delay, [this, kept = RefPtr<ChampagneBoxSprite>(box), isTaken] {
        const int row = kept->getRow(), col = kept->getCol();
        if (!isTaken) AnimationController::sharedInstance()->playSpineAnimation(kAnimationChampagneBox, kept->getWorldCenter(), nullptr);
        --collectingChampagneBoxCount;
        freeCell(row, col);
        unblockCars(row, col, true);
        kept->removeFromParent();
        setIsNeedCheck();
    });
    openNextChampagneBox();
}

void CandyLayer::openNextChampagneBox() {
    std::vector<ChampagneBoxSprite*> next;                  // the closed boxes with the highest order
    for (const auto& entry : m_elementSprites) {
        auto* box = dynamic_cast<ChampagneBoxSprite*>(entry.second);
        if (!box || !inArea({box->getRow(), box->getCol()})) continue;
        const ChampagneBoxData* data = box->getChampagneBoxData();
        if (data->getIsOpen()) {
            if (data->getElementStatus() != kElementStatusClearing) return;
            continue;
        }
        const int best = next.empty() ? data->getCollectOrder() : next.front()->getChampagneBoxData()->getCollectOrder();
        if (data->getCollectOrder() > best) next.clear();
        if (data->getCollectOrder() >= best) next.push_back(box);
    }
    if (!next.empty()) next[Random::between(0, static_cast<int>(next.size()) - 1)]->open();
}

// Crystals

static constexpr int kCrystalTargets = 4;                   // candies that a crystal recolours at once

Vector<CandySprite*> CandyLayer::getCrystalCandyTargetSprites(CrystalSprite* crystal) const {
    const ElementColor color = crystal->getElementData()->getElementColor();
    Vector<CandySprite*> targets;
    std::vector<CandySprite*> candies;
    const auto offer = [&](int row, int col) {
        auto* candy = dynamic_cast<CandySprite*>(getElementSprite(row, col));
        if (!candy || !candy->isAtRest() || targets.contains(candy)) return;
        if (candy->getCandyData()->canBeShuffled() && candy->getElementData()->getElementColor() != color) candies.push_back(candy);
    };
    const auto pickTargets = [&] {
        for (CandySprite* candy : pickSome(candies, static_cast<size_t>(kCrystalTargets - targets.size()))) targets.add(candy);
        candies.clear();
    };
    for (const TilePos* cell : crystal->getCrystalData()->getTargetAreas()) offer(cell->getRow(), cell->getCol());
    pickTargets();
    eachCell(offer);
    pickTargets();
    return targets;
}

bool CandyLayer::releaseCandyFromCrystal(CrystalSprite* crystal) {
    const Vector<CandySprite*> targets = getCrystalCandyTargetSprites(crystal);
    if (targets.size() != kCrystalTargets) return false;
    for (CandySprite* candy : targets) {
        candy->getElementData()->setElementColor(crystal->getElementData()->getElementColor());
        candy->setIsLock(true);
        candy->getElementData()->setElementStatus(kElementStatusHit);
        clearingSprites.add(candy);
        setIsNeedCheck();
        if (!AnimationController::sharedInstance()->playElementFromCrystalAni(crystal, candy)) elementFromCrystalReached(candy);
    }
    return true;
}

void CandyLayer::elementFromCrystalReached(CandySprite* candy) {
    candy->unlock();
    candy->refreshSprite();
    candy->getElementData()->setElementStatus(kElementStatusIdle);
    clearingSprites.remove(candy);
    checkMatchWhileEndMoveAndChange(candy);
}

// Pinatas

std::vector<Cell> CandyLayer::getPinataCandyTargetSprites(PinataSprite* pinata) const {
    constexpr size_t kWanted = 3;
    std::vector<Cell> cells;
    const auto offer = [&](int row, int col) {
        const auto* candy = dynamic_cast<CandySprite*>(getElementSprite(row, col));
        if (!candy || !inArea({row, col})) return;
        const bool isWaitedFor = pinataCandyTargets.count(GameKey::getKey(row, col)) > 0;
        const bool goes = candy->getElementData()->getElementStatus() == kElementStatusClearing && !isWaitedFor;
        if (goes || (candy->isAtRest() && candy->getCandyData()->canBeShuffled())) cells.push_back({row, col});
    };
    const CellList& area = pinata->getPinataData()->getTargetAreas();
    if (area.size() >= static_cast<int>(kWanted)) {
        for (const TilePos* cell : area) offer(cell->getRow(), cell->getCol());
        if (cells.size() >= kWanted) return pickSome(cells, kWanted);
        cells.clear();
    }
    eachCell(offer);
    if (cells.size() >= kWanted) return pickSome(cells, kWanted);

    std::vector<Cell> targets = cells, empty;
    eachCell([&](int row, int col) {
        const TileData* tile = getTile(row, col);
        const bool isWaitedFor = pinataCandyTargets.count(GameKey::getKey(row, col)) > 0;
        if (getElementSprite(row, col) || isWaitedFor || !tile || tile->getTileType() == kTileNone || tile->getIsCovered()) return;
        empty.push_back({row, col});
    });
    if (targets.size() + empty.size() < kWanted) return {};
    for (const Cell& cell : pickSome(empty, kWanted - targets.size())) targets.push_back(cell);
    return targets;
}

void CandyLayer::throwCandy(PinataSprite* pinata, const Cell& cell) {
    PinataCandySprite* candy = PinataCandySprite::create(PinataCandyData::create(cell.row, cell.col));
    candy->setPosition(getTilePos(cell.row, cell.col));
    addChild(candy, 2);
    bindCallbacks(candy);

    const RefPtr<ElementSprite> replaced = getElementSprite(cell.row, cell.col);
    if (replaced && replaced->getElementData()->getElementStatus() == kElementStatusClearing) {
        // The candy gets the cell when that piece has gone.
        pinataCandyTargets[GameKey::getKey(cell.row, cell.col)] = candy;
    } else {
        if (replaced) {
            forgetReplaced(replaced);
            GameController::sharedInstance()->checkElementCanBeCollected(replaced, 0.6f);
        }
        enterElement(candy);
        emptyTiles.erase(GameKey::getKey(cell.row, cell.col));
    }
    AnimationController::sharedInstance()->playElementFromPinataAni(toWorld(pinata->getPosition()), candy, replaced);
    candy->setVisible(false);
    candy->getElementData()->setElementStatus(kElementStatusClearing);
    candy->setIsLock(true);
    clearingSprites.add(candy);
    setIsNeedCheck();
}

bool CandyLayer::pinataFlyCandy(PinataSprite* pinata) {
    const std::vector<Cell> cells = getPinataCandyTargetSprites(pinata);
    if (cells.empty()) return false;
    for (const Cell& cell : cells) throwCandy(pinata, cell);
    pinata->finishFly();
    return true;
}

void CandyLayer::elementFromPinataReached(ElementSprite* candy) {
    candy->setVisible(true);
    candy->unlock();
    candy->getElementData()->setElementStatus(kElementStatusIdle);
    clearingSprites.remove(dynamic_cast<ClearableSprite*>(candy));
    checkMatchWhileEndMoveAndChange(candy);
}
