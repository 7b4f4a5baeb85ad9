#include "desktop/robot/GoalMap.h"

#include <algorithm>
#include <cstdlib>

#include "board/rules/GameController.h"
#include "board/rules/MissileController.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/Fridge.h"
#include "level/model/elements/GasCan.h"

static constexpr double kHidden = 0.7;              // whatever covers a piece

GoalMap::GoalMap(const GameData& game)
    : pieces(game.getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy)),
      wantsCarpet(game.getCurrentTargetItem(kTargetCarpet)) {
    const bool wantsDucks = game.getCurrentTargetItem(kTargetDuck);
    for (int row = pieces->getCurStartRow(); row < pieces->getCurEndRow(); ++row) {
        for (int col = pieces->getCurStartCol(); col < pieces->getCurEndCol(); ++col) {
            const Cell cell{row, col};
            const ElementData* piece = pieces->getElementData(row, col);
            cells.push_back(cell);
            hits[GameKey::getKey(row, col)] = lookAgain(cell);
            if (wantsDucks && piece && piece->getElementType() == kElementDuck) ducks.push_back(cell);
        }
    }
}

double GoalMap::getHit(const Cell& cell) const {
    const auto found = hits.find(GameKey::getKey(cell.row, cell.col));
    return found == hits.end() ? 0 : found->second;
}

// What rockets look for is what a player looks for.
double GoalMap::lookAgain(const Cell& cell) const {
    static constexpr struct {
        MissileSearchPriority target;
        double worth;
    } kWorths[] = {{kSearchLockedGoal, 4}, {kSearchGoal, 3}, {kSearchNearGoal, 1}, {kSearchPicnic, 1.5},
                   {kSearchCrystal, 0.7}, {kSearchObstacle, 0.7}, {kSearchCandy, 0.1}};
    const auto* missiles = MissileController::sharedInstance();
    const double least = GameController::sharedInstance()->isClouded(cell.row, cell.col) ? kHidden : 0;
    for (const auto& [target, worth] : kWorths) {
        if (missiles->checkCanTarget(cell.row, cell.col, target, false)) return std::max(worth, least);
    }
    return least;
}

static bool takesColor(const ElementData* piece, ElementColor color) {
    if (const auto* fridge = dynamic_cast<const FridgeData*>(piece)) return fridge->canMatchColor(color);
    if (const auto* can = dynamic_cast<const GasCanData*>(piece)) return can->canClearByColor(color);
    return piece->getElementType() != kElementPaint || piece->getElementColor() == kElementColorNone || piece->getElementColor() == color;
}

double GoalMap::getHitBeside(const Cell& cell, ElementColor color) const {
    const GameController* rules = GameController::sharedInstance();
    const ElementData* piece = pieces->getElementData(cell.row, cell.col);
    const bool isHidden = rules->isClouded(cell.row, cell.col) || rules->getElementData(cell.row, cell.col, kElementsLayerLouvers);
    const bool isReached = isHidden || (piece && piece->getCanClearByNearMatch() && takesColor(piece, color));
    return isReached ? getHit(cell) : 0;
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
