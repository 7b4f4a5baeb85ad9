#pragma once

#include <map>
#include <vector>

#include "board/rules/Cell.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class ElementsLayerData;
class GameData;

// Estimates how much a hit on each cell helps to reach the level's goals. Valid until pieces move on the board.
class GoalMap {
public:
    explicit GoalMap(const GameData& game);

    double getHit(const Cell& cell) const;                  // the worth of a direct hit; 0 outside the board
    double rateHitNow(const Cell& cell) const;              // the same, computed anew after a swap
    // The worth of a match of that colour beside the cell.
    double getHitBeside(const Cell& cell, ElementColor color) const;
    double getWater(const Cell& cell) const;                // the worth of watering this cell
    const std::vector<Cell>& getCells() const { return cells; }             // the cells in play

private:
    void addCovers(const GameData& game);

    const ElementsLayerData* pieces;
    std::vector<Cell> cells;
    std::vector<Cell> ducks;                                // cells with a duck, if ducks are a goal
    std::map<int, double> covers, hits;                     // worth by `GameKey`; covers are clouds and blinds
    bool wantsCarpet;
};
