#include <algorithm>
#include <cstdlib>

#include "board/rules/Cell.h"
#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/ElementKind.h"
#include "level/model/elements/Picnic.h"
#include "level/model/elements/RingBox.h"

using namespace engine;

namespace {
bool isOneOf(const ElementData* element, std::initializer_list<ElementType> types) {
    return std::find(types.begin(), types.end(), element->getElementType()) != types.end();
}

bool isAimable(const ElementData* element) { return element && element->getCanTargetMissile() > 0; }

MissileMission* createMission(ElementData* target) {
    MissileMission* mission = MissileMission::create();
    mission->setMissileMissionType(kMissionElement);
    mission->setTargetElementData(target);
    return mission;
}

MissileMission* createMission(TileData* target) {
    MissileMission* mission = MissileMission::create();
    mission->setMissileMissionType(kMissionTile);
    mission->setTargetTileData(target);
    mission->setNeedRefresh(false);
    return mission;
}

// The piece inside a barrier of ice; null for none.
const ElementData* getInside(const ElementData* element) {
    const auto* box = dynamic_cast<const RingBoxData*>(element);
    return box ? box->getElementInside() : nullptr;
}

bool holds(const ElementData* element, ElementType type) {
    const ElementData* inside = getInside(element);
    return inside && inside->getElementType() == type;
}

// Finds what a rocket could aim at in one cell.
class Search {
public:
    Search(const GameData& game, const ElementsLayerData& candies, int row, int col, bool watered)
        : game(game), candies(candies), row(row), col(col), watered(watered), piece(candies.getElementData(row, col)) {}

    MissileMission* find(MissileSearchPriority priority) const {
        switch (priority) {
            case kSearchLockedGoal: return holdsUpGoal() ? createMission(piece) : nullptr;
            case kSearchGoal: return findGoal();
            case kSearchNearGoal: return findNearGoal();
            case kSearchPicnic: return isForPicnic() ? createMission(piece) : nullptr;
            case kSearchCrystal: return isWantedColor(kElementCrystal) ? createMission(piece) : nullptr;
            case kSearchObstacle: return findObstacle();
            case kSearchCandy: return hasAimable(kElementCandy) ? createMission(piece) : nullptr;
            case kSearchAnyCell: return getTile() ? createMission(getTile()) : nullptr;
        }
        return nullptr;
    }

private:
    bool isOpen(TargetCollectType goal) const {
        const TargetItemData* item = game.getCurrentTargetItem(goal);
        return item && !item->isFinished(&game);
    }
    bool hasAimable(ElementType type) const { return isAimable(piece) && piece->getElementType() == type; }
    bool isWantedColor(ElementType type) const { return hasAimable(type) && isOpenColor(piece->getElementColor()); }
    bool isOpenColor(ElementColor color) const { return color >= kElementColorRed && isOpen(TargetCollectType(color)); }
    TileData* getTile() const {                             // null for a hole in the board
        TileData* tile = rules->getTileData(row, col);
        return tile && tile->getTileType() != kTileNone ? tile : nullptr;
    }
    ElementData* getFrom(ElementsLayerType layer) const { return rules->getElementData(row, col, layer); }

    bool hasWall() const {
        const auto isBreakable = [this](int r, int c, ElementsLayerType layer) {
            const auto* wall = dynamic_cast<BoardData*>(rules->getElementData(r, c, layer));
            return wall && wall->getBoardLevel() != BoardData::kPermanentLevel;
        };
        return isBreakable(row - 1, col, kElementsLayerBottomBoard) || isBreakable(row, col, kElementsLayerBottomBoard)
            || isBreakable(row, col - 1, kElementsLayerSideBoard) || isBreakable(row, col, kElementsLayerSideBoard);
    }

    // Whether a doll would fall through the cell.
    bool isBelowDoll(bool onlyInArea) const {
        for (const auto& entry : candies.getAllElementDataDic()) {
            const ElementData* doll = entry.second;
            if (doll->getElementType() != kElementDoll) continue;
            if (onlyInArea && !candies.InCurArea(doll->getRow(), doll->getCol())) continue;
            Vector<TileData*> nextTiles;
            candies.getNextTiles(nextTiles, doll->getRow(), doll->getCol());
            if (std::any_of(nextTiles.begin(), nextTiles.end(), [this](const TileData* tile) {
                    return tile->getRow() == row && tile->getCol() == col;
                })) return true;
        }
        return false;
    }

    bool holdsUpGoal() const {
        if (!piece) return false;
        const bool aimable = isAimable(piece), locked = piece->isLock();
        if (isOpen(kTargetDoll)) {
            if ((aimable && holds(piece, kElementDoll)) || (locked && piece->getElementType() == kElementDoll)) return true;
            if (aimable && (locked || piece->hasTrait(kBlocksDolls)) && isBelowDoll(true)) return true;
        }
        if (!aimable) return false;
        if (holds(piece, kElementCandy) && isOpenColor(getInside(piece)->getElementColor())) return true;
        if (locked && isWantedColor(kElementCandy)) return true;
        if (isOpen(kTargetPerfume) && rules->hasPerfume(row, col) && rules->hasFlower(row, col)) {
            if (MissileController::isBarrierElement(piece) || (locked && isOneOf(piece, {kElementCandy, kElementEffect}))) return true;
        }
        return isOpen(kTargetBoard) && (locked || piece->getElementType() != kElementCandy) && hasWall();
    }

    bool canWater() const { return watered && !rules->isWatered(row, col) && rules->canBeWatered(row, col); }

    MissileMission* findGoal() const {
        ElementData* blind = getFrom(kElementsLayerLouvers);
        if (isAimable(blind) && isOpen(kTargetLouvers)) return createMission(blind);
        ElementData* cloud = getFrom(kElementsLayerCloud);
        if (isAimable(cloud) && isOpen(kTargetCloud)) return createMission(cloud);
        if (!piece) return nullptr;
        const bool isLockGoal = piece->isLock() && !piece->getIsCovered() && piece->getTargetedMissile() < piece->getLockLevel();
        const bool isFoundByOtherPriority = isOneOf(piece, {kElementCandy, kElementDoll});
        const TargetCollectType goal = isFoundByOtherPriority ? kTargetNone : piece->getMissileGoal();
        if ((isAimable(piece) && goal != kTargetNone && isOpen(goal)) || (isLockGoal && isOpen(kTargetLock))) return createMission(piece);
        const bool isCarpet = isAimable(piece) && MissileController::isBarrierElement(piece) && isOpen(kTargetCarpet) && canWater();
        return isCarpet ? createMission(piece) : nullptr;
    }

    MissileMission* findNearGoal() const {
        const bool aimable = isAimable(piece);
        if (aimable && isOpen(kTargetBoard) && hasWall()) return createMission(piece);
        if (aimable && isOpen(kTargetDoll) && isBelowDoll(false)) return createMission(piece);
        if (isWantedColor(kElementCandy)) return createMission(piece);
        if (isOpen(kTargetPerfume) && rules->hasPerfume(row, col) && rules->hasFlower(row, col)) {
            ElementData* flower = getFrom(kElementsLayerWater);
            if (!piece && isAimable(flower)) return createMission(flower);
            if (aimable) return createMission(piece);
        }
        if (!canWater()) return nullptr;
        const bool carpet = isOpen(kTargetCarpet);
        if (aimable && (carpet || isOpen(kTargetDuck))) return createMission(piece);
        return carpet && getTile() && (!piece || piece->getCanClear()) ? createMission(getTile()) : nullptr;
    }

    bool isForPicnic() const {
        const ElementsLayerData* cloths = game.getCurrentGamePageData()->getElementsLayerData(kElementsLayerPicnic);
        if (!cloths || !isAimable(piece)) return false;
        const auto& all = cloths->getAllElementDataDic();
        return std::any_of(all.begin(), all.end(), [&](const auto& entry) {
            const auto* cloth = dynamic_cast<PicnicData*>(entry.second);
            return cloth && cloths->InCurArea(cloth->getRow(), cloth->getCol()) && cloth->canAimed(piece);
        });
    }

    MissileMission* findObstacle() const {
        ElementData* blind = getFrom(kElementsLayerLouvers);
        if (isAimable(blind)) return createMission(blind);
        return isAimable(piece) && (piece->isLock() || piece->hasTrait(kBlocksMoves)) ? createMission(piece) : nullptr;
    }

    const GameController* rules = GameController::sharedInstance();
    const GameData& game;
    const ElementsLayerData& candies;
    int row, col;
    bool watered;
    ElementData* piece;                                     // null on an empty cell
};

MissileMission* pickRandom(Vector<MissileMission*>& missions) {
    if (missions.empty()) return nullptr;
    MissileController::sortResultMissions(missions);
    return keepForThisFrame(missions.at(Random::between(0, missions.size() - 1)));
}

// The cells where an effect would hit the most targets.
struct Best {
    int count = 0;
    Vector<MissileMission*> cells, targets;                 // `targets`: cells that are targets themselves

    void add(int found, TileData* tile, bool isTarget) {
        if (found < 1 || found < count) return;
        if (found > count) {
            cells.clear();
            targets.clear();
        }
        count = found;
        MissileMission* mission = createMission(tile);
        cells.add(mission);
        if (isTarget) targets.add(mission);
    }
};
}  // namespace

bool MissileController::isBarrierElement(const ElementData* element) { return element && element->hasTrait(kBlocksWater); }

ElementsLayerData* MissileController::getCandies() const {
    const GamePageData* page = gameData && gameLayer ? gameData->getCurrentGamePageData() : nullptr;
    return page ? page->getElementsLayerData(kElementsLayerCandy) : nullptr;
}

static bool isUnderPicnic(const GameData& game, int row, int col) {
    const ElementsLayerData* cloths = game.getCurrentGamePageData()->getElementsLayerData(kElementsLayerPicnic);
    if (!cloths) return false;
    const auto& all = cloths->getAllElementDataDic();
    return std::any_of(all.begin(), all.end(), [&](const auto& entry) {
        const auto* cloth = dynamic_cast<PicnicData*>(entry.second);
        return cloth && cloth->isCoverd(row, col);
    });
}

MissileMission* MissileController::checkCanTarget(int row, int col, MissileSearchPriority priority, bool watered) const {
    const ElementsLayerData* candies = getCandies();
    if (!candies || isUnderPicnic(*gameData, row, col)) return nullptr;
    return Search(*gameData, *candies, row, col, watered).find(priority);
}

MissileMission* MissileController::searchTargetForMissile(EffectType effect, bool watered) const {
    for (int i = kSearchLockedGoal; i >= kSearchAnyCell; --i) {
        const auto priority = MissileSearchPriority(i);
        MissileMission* found = effect == kEffectRow    ? searchTargetForRowMissileEachPriority(priority, watered)
                                : effect == kEffectCol  ? searchTargetForColMissileEachPriority(priority, watered)
                                : effect == kEffectBomb ? searchTargetForBombMissileEachPriority(priority, watered)
                                                        : nullptr;
        if (found) return found;
        Vector<MissileMission*> missions = searchTargetForMissileEachPriority(priority, watered);
        if (!missions.empty()) return pickRandom(missions);
    }
    return nullptr;
}

Vector<MissileMission*> MissileController::searchTargetForMissileEachPriority(MissileSearchPriority priority, bool watered) const {
    Vector<MissileMission*> missions;
    const ElementsLayerData* area = getCandies();
    if (!area) return missions;
    for (int row = area->getCurStartRow(); row < area->getCurEndRow(); ++row) {
        for (int col = area->getCurStartCol(); col < area->getCurEndCol(); ++col) {
            if (MissileMission* mission = checkCanTarget(row, col, priority, watered)) missions.add(mission);
        }
    }
    return missions;
}

// Finds the cell with the most targets in its row or column, for a rocket that sets off a stripe there. A covered tyre
// ends the count, although the stripe's sweep would pass it.
MissileMission* MissileController::searchLine(MissileSearchPriority priority, bool watered, int down, int right) const {
    const ElementsLayerData* area = getCandies();
    if (!area) return nullptr;
    const GameController* rules = GameController::sharedInstance();
    Best best;
    const auto count = [&](int row, int col, int step) {
        int found = 0;
        for (; area->InCurArea(row, col); row += down * step, col += right * step) {
            if (checkCanTarget(row, col, priority, watered)) ++found;
            const ElementData* piece = area->getElementData(row, col);
            if (piece && piece->getElementType() == kElementTyre && piece->getIsCovered()) break;
        }
        return found;
    };
    for (int row = area->getCurStartRow(); row < area->getCurEndRow(); ++row) {
        for (int col = area->getCurStartCol(); col < area->getCurEndCol(); ++col) {
            TileData* tile = rules->getTileData(row, col);
            if (!tile || isUnderPicnic(*gameData, row, col)) continue;
            const int found = count(row, col, 1) + count(row - down, col - right, -1);
            if (found > 0 && found >= best.count) best.add(found, tile, checkCanTarget(row, col, priority, watered));
        }
    }
    return pickRandom(best.targets.empty() ? best.cells : best.targets);
}

MissileMission* MissileController::searchTargetForRowMissileEachPriority(MissileSearchPriority priority, bool watered) const {
    return searchLine(priority, watered, 0, 1);
}

MissileMission* MissileController::searchTargetForColMissileEachPriority(MissileSearchPriority priority, bool watered) const {
    return searchLine(priority, watered, 1, 0);
}

MissileMission* MissileController::searchTargetForBombMissileEachPriority(MissileSearchPriority priority, bool watered) const {
    const ElementsLayerData* area = getCandies();
    if (!area) return nullptr;
    const GameController* rules = GameController::sharedInstance();
    std::vector<Cell> targets;
    for (int row = area->getCurStartRow(); row < area->getCurEndRow(); ++row) {
        for (int col = area->getCurStartCol(); col < area->getCurEndCol(); ++col) {
            if (checkCanTarget(row, col, priority, watered)) targets.push_back({row, col});
        }
    }
    Best best;
    for (int row = area->getCurStartRow(); row < area->getCurEndRow(); ++row) {
        for (int col = area->getCurStartCol(); col < area->getCurEndCol(); ++col) {
            TileData* tile = rules->getTileData(row, col);
            if (!tile || tile->getTileType() == kTileNone || isUnderPicnic(*gameData, row, col)) continue;
            const auto found = std::count_if(targets.begin(), targets.end(), [&](const Cell& cell) {
                const int down = std::abs(cell.row - row), right = std::abs(cell.col - col);
                return down <= 2 && right <= 2 && down + right > 0 && down + right < 4;
            });
            best.add(static_cast<int>(found), tile, false);
        }
    }
    return pickRandom(best.cells);
}

void MissileController::sortResultMissions(Vector<MissileMission*>& missions) {
    if (missions.size() < 2) return;
    using Test = bool (*)(const ElementData*);
    // Only targets of the first group that has any are kept. A target that passes two tests of its group is chosen
    // twice as often.
    static const std::vector<std::vector<Test>> kGroups = {
        {[](const ElementData* piece) { return piece->getElementType() == kElementStatue; }},
        {[](const ElementData* piece) {
            return holds(piece, kElementEffect) || (piece->isLock() && piece->getElementType() == kElementEffect);
        }},
        {[](const ElementData* piece) { return holds(piece, kElementDoll) || isOneOf(piece, {kElementDoll, kElementCar}); }},
        {[](const ElementData* piece) { return isOneOf(piece, {kElementRingBox, kElementNestle, kElementTyre, kElementLuggage, kElementLipstickBox}); },
         [](const ElementData* piece) { return piece->isLock(); }},
    };
    for (const auto& group : kGroups) {
        Vector<MissileMission*> preferred;
        for (MissileMission* mission : missions) {
            const ElementData* piece = mission->getTargetElementData();
            for (const Test test : group) if (piece && test(piece)) preferred.add(mission);
        }
        if (preferred.empty()) continue;
        missions = preferred;
        return;
    }
}
