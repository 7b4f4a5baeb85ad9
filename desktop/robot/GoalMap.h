#pragma once

#include <map>
#include <vector>

#include "board/rules/Cell.h"
#include "level/model/elements/ElementTypes.h"

class ElementData;
class ElementsLayerData;
class GameData;

// What a hit on each cell does for the goals of the level, as a player sees it who knows them. On a board at rest.
class GoalMap {
public:
    explicit GoalMap(const GameData& game);

    double getHit(const Cell& cell) const;                  // directly; 0 outside
    double lookAgain(const Cell& cell) const;               // the same after another piece came there
    double getHitBeside(const Cell& cell, ElementColor color) const;        // by a match of that colour next to it
    double getWater(const Cell& cell) const;                // the worth of watering this cell
    const std::vector<Cell>& getCells() const { return cells; }             // that are played

private:
    void addCovers(const GameData& game);

    const ElementsLayerData* pieces;
    std::vector<Cell> cells;
    std::vector<Cell> ducks;                                // those that are goals
    std::map<int, double> covers, hits;                     // by `GameKey`; the first: on blinds and clouds
    bool wantsCarpet;
};
