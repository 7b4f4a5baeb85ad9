#include "desktop/robot/GoalMap.h"

#include <algorithm>
#include <cstdlib>

#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/elements/Louvers.h"

static constexpr double kGoal = 3, kObstacle = 0.7;

GoalMap::GoalMap(const GameData& game)
    : pieces(game.getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy)),
      wantsCarpet(game.getCurrentTargetItem(kTargetCarpet)) {
    addCovers(game);
    const bool wantsDucks = game.getCurrentTargetItem(kTargetDuck);
    for (int row = pieces->getCurStartRow(); row < pieces->getCurEndRow(); ++row) {
        for (int col = pieces->getCurStartCol(); col < pieces->getCurEndCol(); ++col) {
            const Cell cell{row, col};
            const ElementData* piece = pieces->getElementData(row, col);
            cells.push_back(cell);
            hits[GameKey::getKey(row, col)] = rateHitNow(cell);
            if (wantsDucks && piece && piece->getElementType() == kElementDuck) ducks.push_back(cell);
        }
    }
}

// Every cell of a blind counts: wherever it is hit, it rolls back by a cell.
void GoalMap::addCovers(const GameData& game) {
    const auto add = [&](ElementsLayerType type, TargetCollectType goal, const auto& addPiece) {
        const ElementsLayerData* layer = game.getCurrentGamePageData()->getElementsLayerData(type);
        if (!layer) return;
        const double worth = game.getCurrentTargetItem(goal) ? kGoal : kObstacle;
        for (const auto& entry : layer->getAllElementDataDic()) addPiece(entry.second, worth);
    };
    add(kElementsLayerCloud, kTargetCloud, [this](const ElementData* cloud, double worth) {
        covers[GameKey::getKey(cloud->getRow(), cloud->getCol())] = worth;
    });
    add(kElementsLayerLouvers, kTargetLouvers, [this](const ElementData* piece, double worth) {
        const auto* blind = dynamic_cast<const LouversData*>(piece);
        if (!blind) return;
        for (const TilePos* cell : blind->getCoveredTiles()) covers[GameKey::getKey(cell->getRow(), cell->getCol())] = worth;
    });
}

double GoalMap::getHit(const Cell& cell) const {
    const auto found = hits.find(GameKey::getKey(cell.row, cell.col));
    return found == hits.end() ? 0 : found->second;
}

// Players look for the same pieces as rockets do.
double GoalMap::rateHitNow(const Cell& cell) const {
    static constexpr struct {
        MissileSearchPriority target;
        double worth;
    } kWorths[] = {{kSearchLockedGoal, kGoal + 1}, {kSearchGoal, kGoal}, {kSearchNearGoal, kGoal}, {kSearchPicnic, 1.5},
                   {kSearchCrystal, 0.7}, {kSearchObstacle, kObstacle}, {kSearchCandy, 0.1}};
    const auto* missiles = MissileController::sharedInstance();
    const auto cover = covers.find(GameKey::getKey(cell.row, cell.col));
    if (cover != covers.end()) return cover->second;
    for (const auto& [target, worth] : kWorths) {
        if (missiles->checkCanTarget(cell.row, cell.col, target, false)) return worth;
    }
    return 0;
}

double GoalMap::getHitBeside(const Cell& cell, ElementColor color) const {
    const ElementData* piece = pieces->getElementData(cell.row, cell.col);
    const bool isCovered = covers.contains(GameKey::getKey(cell.row, cell.col));
    return isCovered || (piece && piece->getCanClearByNearMatch() && piece->isHitByColor(color)) ? getHit(cell) : 0;
}

// Ducks are collected when water comes next to them: the nearer, the better.
double GoalMap::getWater(const Cell& cell) const {
    const GameController* rules = GameController::sharedInstance();
    if (rules->isWatered(cell.row, cell.col) || !rules->canBeWatered(cell.row, cell.col)) return 0;
    double worth = wantsCarpet ? 1.5 : 0;
    for (const Cell& duck : ducks) {
        worth = std::max(worth, 4.0 / (std::abs(duck.row - cell.row) + std::abs(duck.col - cell.col)));
    }
    return worth;
}
