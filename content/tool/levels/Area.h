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

// The part of a page (a board of the level) that is played at once, while `LevelMaker` fills it. It starts full of
// candies. Ingredients replace some of them with other pieces, and add what the player has to collect.
class Area {
public:
    // The shape's first row becomes row `top` of the page. The colours are those of the page. The size says how much the
    // player has to do here: 1 for as much as usual.
    Area(GamePageCfg* page, const Shape& shape, int top, std::vector<ElementColor> colors, double size, Dice& dice);

    const Shape& getShape() const { return shape; }
    const std::vector<ElementColor>& getColors() const { return colors; }
    Dice& getDice() { return dice; }
    int scaleCount(int usual, int least = 1) const;         // `usual` pieces times the size, but at least `least`
    TileCfg* getTile(Cell cell) const;
    Cell mirror(Cell cell) const { return {cell.row, shape.getCols() - 1 - cell.col}; }
    Cell toPage(Cell cell) const { return {cell.row + top, cell.col}; }
    GamePageCfg* getPage() const { return page; }

    // Whether a plain candy lies there, with nothing over or under it. Pass `still` for a piece that will never fall:
    // then a cell where new pieces appear is not free, since such a piece would block it.
    bool isFree(Cell cell, bool still = false) const;
    std::vector<Cell> getFree(bool still = false) const;

    // The free cells that a random pattern covers, mirrored left to right. Only patterns with `least` to `most` free
    // cells are used; empty when there is none. Each cell has at least `sides` free neighbours, for pieces that take
    // many matches.
    std::vector<Cell> pickPatternCells(int least, int most, bool still, int sides = 0);

    // How many free cells touch the block with this top left cell. A match in one of them hits the block.
    int countSides(Cell first, int rows = 1, int cols = 1) const;

    // All places for a block of free cells. A place is the top left cell of a block in the middle of the board, or
    // those of a block at one side and its mirrored twin.
    std::vector<std::vector<Cell>> findBlocks(int rows, int cols, bool still) const;

    // Puts a piece into the layer of its kind. One that stands still keeps refills from passing.
    template <class Cfg = ElementCfg>
    Cfg* put(Cell cell, const std::string& code, bool still = false) {
        return dynamic_cast<Cfg*>(putPiece(cell, code, still));
    }
    ElementCfg* getPiece(Cell cell) const;                  // in the candy layer; null without one
    void remove(Cell cell);                                 // takes the candy away; refills can't pass the cell then
    void reserve(Cell cell) { reserved.insert(cell); }      // it no longer counts as free
    void cover(Cell cell);                                  // reserves a cell whose candy is covered and can't fall
    void tie(Cell cell, Cell other);                        // ties the pieces of two cells, which may touch diagonally

    // What the player collects here, and about how many moves that takes.
    struct Goal {
        int count = 0;
        double moves = 0;
    };
    void addGoal(TargetCollectType type, int count, double moves);
    const std::map<TargetCollectType, Goal>& getGoals() const { return goals; }

    // Sets the direction in which pieces fall, by default down. To be called while the area has only candies.
    void setFlow(Direction direction);
    void openPortals();                                     // lets pieces fall across holes in the shape

    bool isAtWall(Cell cell) const;
    const std::set<Cell>& getEnters() const { return enters; }      // where new pieces appear
    Cell getUpstreamCell(Cell cell) const;                  // the neighbour from which pieces fall into this cell

    // How many cells lie below this one, down to the exit for dolls. 0 when a piece that can't be removed is in the
    // way. A doll needs `kMinCellsToExit`.
    static constexpr int kMinCellsToExit = 3;
    int countCellsToExit(Cell cell) const;

    // Whether refills still reach half of the area when pieces that never fall lie on these cells, too.
    bool staysRefillable(const std::vector<Cell>& cells = {}) const;
    double countMoves() const;                              // possible moves on average, with random colours

    // To be called when all pieces are placed. Whether matches reach every cell, once they have cleared the pieces in
    // their way, and every doll can leave the board.
    bool canBeFinished() const;
    void finishTiles();                                     // stores entrances, flow and portals in the tiles

private:
    ElementCfg* putPiece(Cell cell, const std::string& code, bool still);
    bool findUpstreamCell(Cell cell, Cell& above) const;    // the next one of the shape, which may be across a hole
    using Cuts = std::set<std::pair<Cell, Cell>>;                   // neighbours between which nothing passes
    static bool isCut(const Cuts& cuts, Cell cell, Cell other);
    std::set<Cell> findRefilled(const std::set<Cell>& closed, const Cuts& cuts = {}) const;
    void findEnters();
    std::set<Cell> findMatchable(const std::set<Cell>& closed) const;       // cells in a possible match

    GamePageCfg* page;
    Shape shape;
    int top;
    std::vector<ElementColor> colors;
    double size;
    Dice& dice;
    std::set<Cell> enters;
    std::set<Cell> blocked;                                 // cells that refills can't pass, as their pieces don't fall
    std::set<Cell> reserved;
    Cuts cuts;                                              // made by walls and ties
    std::map<TargetCollectType, Goal> goals;
    Direction flow = kDirectionDown;
    bool hasPortals = false;
};

}  // namespace content
