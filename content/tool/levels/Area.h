#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "content/tool/levels/Dice.h"
#include "content/tool/levels/Shape.h"
#include "level/model/elements/Direction.h"
#include "level/model/elements/ElementTypes.h"

class ElementCfg;
class GamePageCfg;
class TileCfg;

namespace content {

// The part of a page that is played at once, while its level is made. It starts full of candies; ingredients replace
// some of them, and count what the player has to collect.
class Area {
public:
    // The shape's first row becomes row `top` of the page. The colours are those of the page. The size says how much the
    // player has to do here: 1 for as much as usual.
    Area(GamePageCfg* page, const Shape& shape, int top, std::vector<ElementColor> colors, double size, Dice& dice);

    const Shape& getShape() const { return shape; }
    const std::vector<ElementColor>& getColors() const { return colors; }
    Dice& getDice() { return dice; }
    int scale(int usual, int least = 1) const;              // a usual number of pieces, scaled by the size
    TileCfg* getTile(Cell cell) const;
    Cell mirror(Cell cell) const { return {cell.row, shape.getCols() - 1 - cell.col}; }
    Cell toPage(Cell cell) const { return {cell.row + top, cell.col}; }
    GamePageCfg* getPage() const { return page; }

    // True for a plain candy with nothing over or under it. `still` asks also that no new piece comes in there, since a
    // piece that stands still would block it.
    bool isFree(Cell cell, bool still = false) const;
    std::vector<Cell> getFree(bool still = false) const;

    // Up to `most` free cells in one of the patterns, the same on both sides; none when no pattern has `least`. Each has
    // at least `sides` free cells beside it, for pieces that take many matches.
    std::vector<Cell> arrange(int least, int most, bool still, int sides = 0);

    // The cells beside a block from which a match hits it, as long as nothing else stands in the way.
    int countSides(Cell first, int rows = 1, int cols = 1) const;

    // The top left cells of blocks that are free, alone in the middle or with a mirrored twin.
    std::vector<std::vector<Cell>> findBlocks(int rows, int cols, bool still) const;

    // Puts a piece into the layer of its kind. One that stands still keeps refills from passing.
    template <class Cfg = ElementCfg>
    Cfg* put(Cell cell, const std::string& code, bool still = false) {
        return dynamic_cast<Cfg*>(putPiece(cell, code, still));
    }
    ElementCfg* getPiece(Cell cell) const;                  // in the candy layer; null without one
    void remove(Cell cell);                                 // takes the candy away; the cell is blocked then
    void keep(Cell cell) { kept.insert(cell); }             // leaves the cell as it is: it is no longer free
    void cover(Cell cell);                                  // the candy there lies under something and stands still
    void tie(Cell cell, Cell other);                        // ties two neighbours, also across a corner

    // What the player collects here, and about how many moves that takes.
    struct Goal {
        int count = 0;
        double moves = 0;
    };
    void want(TargetCollectType type, int count, double moves);
    const std::map<TargetCollectType, Goal>& getGoals() const { return goals; }

    // The direction in which pieces move, at first down. It can change while nothing but candies lies here.
    void setFlow(Direction direction);
    void openPortals();                                     // lets pieces pass over holes

    bool isAtWall(Cell cell) const;
    const std::set<Cell>& getEnters() const { return enters; }      // where new pieces appear
    Cell stepBack(Cell cell) const;                         // the next place against the flow

    // Counts the cells below one, down to where dolls leave; 0 when something there never goes. A doll needs three.
    static constexpr int kShortestWayOut = 3;
    int measureWayOut(Cell cell) const;

    // Whether refills reach enough of the board while something stands on these cells, too.
    bool staysOpen(const std::vector<Cell>& cells = {}) const;
    double countMoves() const;                              // average number of moves with candies of random colours

    // To be asked when all pieces lie there: whether matches reach every cell in the end, as what blocks the way is
    // cleared, and every doll gets out.
    bool opensUp() const;
    void finishTiles();

private:
    ElementCfg* putPiece(Cell cell, const std::string& code, bool still);
    bool findAbove(Cell cell, Cell& above) const;           // the next cell against the flow, also beyond a hole
    using Cuts = std::set<std::pair<Cell, Cell>>;                   // neighbours between which nothing passes
    static bool isCut(const Cuts& cuts, Cell cell, Cell other);
    std::set<Cell> findFed(const std::set<Cell>& closed, const Cuts& cuts = {}) const;      // cells that refills reach
    void findEnters();
    std::set<Cell> findMatchable(const std::set<Cell>& closed) const;       // where three in a line or a square can lie

    GamePageCfg* page;
    Shape shape;
    int top;
    std::vector<ElementColor> colors;
    double size;
    Dice& dice;
    std::set<Cell> enters;
    std::set<Cell> blocked;                                 // where something stands still
    std::set<Cell> kept;
    Cuts cuts;                                              // made by walls and ties
    std::map<TargetCollectType, Goal> goals;
    Direction flow = kDirectionDown;
    bool hasPortals = false;
};

}  // namespace content
