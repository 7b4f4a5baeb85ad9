#include "content/tool/levels/Area.h"

#include <algorithm>
#include <cmath>

#include "content/tool/levels/Patterns.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/ElementCfgCreator.h"
#include "level/model/elements/LinkedCfg.h"

namespace content {

Area::Area(GamePageCfg* page, const Shape& shape, int top, std::vector<ElementColor> colors, double size,
           Dice& dice)
    : page(page), shape(shape), top(top), colors(std::move(colors)), size(size), dice(dice) {
    for (const Cell cell : shape.getCells()) {
        auto* tile = TileCfg::create();
        tile->setTileType(kTileOrdinary);
        tile->setRow(cell.row + top);
        tile->setCol(cell.col);
        page->getTilesLayerCfg()->addTileCfg(tile);
        put(cell, "001");
    }
    findEnters();
}

TileCfg* Area::getTile(Cell cell) const { return page->getTilesLayerCfg()->getTileCfg(cell.row + top, cell.col); }

bool Area::isFree(Cell cell, bool still) const {
    if (!shape.has(cell) || reserved.count(cell)) return false;
    for (const auto& [type, layer] : page->getAllElementsLayerCfgs()) {
        if (type == kElementsLayerSideBoard || type == kElementsLayerBottomBoard) continue;
        const ElementCfg* piece = layer->getElementCfg(GameKey::getKey(cell.row + top, cell.col));
        if (type == kElementsLayerCandy ? !piece || piece->getCfgCode() != "001" : piece != nullptr) return false;
    }
    return !still || !enters.count(cell);
}

std::vector<Cell> Area::getFree(bool still) const {
    std::vector<Cell> cells = shape.getCells();
    std::erase_if(cells, [&](Cell cell) { return !isFree(cell, still); });
    return cells;
}

std::vector<Cell> Area::pickPatternCells(int least, int most, bool still, int sides) {
    const std::vector<Cell> free = getFree(still);
    std::vector<Pattern> patterns = getPatterns();
    dice.shuffle(patterns);
    for (const Pattern pattern : patterns) {
        std::vector<Cell> cells;
        std::copy_if(free.begin(), free.end(), std::back_inserter(cells),
                     [&](Cell cell) { return pattern(Place(shape, cell)) && isFree(mirror(cell), still); });
        const int count = static_cast<int>(cells.size());
        const auto isShut = [&](Cell cell) { return countSides(cell) < sides; };
        if (std::any_of(cells.begin(), cells.end(), isShut)) continue;
        if (count >= least && count <= most && (!still || staysRefillable(cells))) return cells;
    }
    return {};
}

int Area::scaleCount(int usual, int least) const {
    return std::max(static_cast<int>(std::lround(usual * size)), least);
}

int Area::countSides(Cell first, int rows, int cols) const {
    int count = 0;
    for (int row = first.row; row < first.row + rows; ++row) count += isFree({row, first.col - 1}) + isFree({row, first.col + cols});
    for (int col = first.col; col < first.col + cols; ++col) count += isFree({first.row - 1, col}) + isFree({first.row + rows, col});
    return count;
}

std::vector<std::vector<Cell>> Area::findBlocks(int rows, int cols, bool still) const {
    std::vector<std::vector<Cell>> found;
    const auto addBlock = [&](Cell first, std::vector<Cell>& cells) {
        for (int i = 0; i < rows * cols; ++i) cells.push_back({first.row + i / cols, first.col + i % cols});
    };
    for (int row = 0; row + rows <= shape.getRows(); ++row) {
        for (int col = 0; 2 * col + cols <= shape.getCols(); ++col) {
            const Cell first{row, col}, twin{row, shape.getCols() - cols - col};
            if (twin.col != col && twin.col < col + cols) continue;
            std::vector<Cell> cells;
            addBlock(first, cells);
            if (twin.col != col) addBlock(twin, cells);
            const bool isOpen = std::all_of(cells.begin(), cells.end(), [&](Cell cell) { return isFree(cell, still); });
            if (!isOpen || (still && !staysRefillable(cells))) continue;
            found.push_back(twin.col == col ? std::vector{first} : std::vector{first, twin});
        }
    }
    return found;
}

ElementCfg* Area::putPiece(Cell cell, const std::string& code, bool still) {
    ElementCfg* piece = ElementCfgCreator::createElementCfg(code);
    piece->setRow(cell.row + top);
    piece->setCol(cell.col);
    const auto* wall = dynamic_cast<BoardCfg*>(piece);
    const auto layer = ElementCfg::getElementLiveLayer(piece->getElementType(), wall && !wall->getIsBot());
    page->getElementsLayerCfg(layer)->addElementCfg(piece);
    if (still || piece->getLockLevel() > 0) blocked.insert(cell);
    if (wall) cuts.emplace(cell, wall->getIsBot() ? Cell{cell.row + 1, cell.col} : Cell{cell.row, cell.col + 1});
    return piece;
}

ElementCfg* Area::getPiece(Cell cell) const {
    return page->getElementsLayerCfg(kElementsLayerCandy)->getElementCfg(GameKey::getKey(cell.row + top, cell.col));
}

void Area::remove(Cell cell) {
    page->getElementsLayerCfg(kElementsLayerCandy)->deleteElementCfg(GameKey::getKey(cell.row + top, cell.col));
    blocked.insert(cell);
}

void Area::cover(Cell cell) {
    reserved.insert(cell);
    blocked.insert(cell);
}

// Two pieces tied across a corner also bar the way between the other two cells at that corner.
void Area::tie(Cell cell, Cell other) {
    dynamic_cast<LinkedCfg*>(getPiece(cell))->addLinkedTilePos(other.row + top, other.col);
    if (cell.row != other.row && cell.col != other.col) {
        cuts.insert(std::minmax(Cell{cell.row, other.col}, Cell{other.row, cell.col}));
    }
}

void Area::addGoal(TargetCollectType type, int count, double moves) {
    goals[type].count += count;
    goals[type].moves += moves;
}

// How refills reach the cells

static Cell step(Cell cell, Direction direction, int side = 0) {
    switch (direction) {
        case kDirectionUp: return {cell.row - 1, cell.col + side};
        case kDirectionLeft: return {cell.row + side, cell.col - 1};
        case kDirectionRight: return {cell.row + side, cell.col + 1};
        default: return {cell.row + 1, cell.col + side};
    }
}

static Direction getOpposite(Direction direction) {
    switch (direction) {
        case kDirectionUp: return kDirectionDown;
        case kDirectionLeft: return kDirectionRight;
        case kDirectionRight: return kDirectionLeft;
        default: return kDirectionUp;
    }
}

Cell Area::getUpstreamCell(Cell cell) const { return step(cell, getOpposite(flow)); }

bool Area::findUpstreamCell(Cell cell, Cell& above) const {
    above = getUpstreamCell(cell);
    for (int i = 0; i < shape.getRows() + shape.getCols(); ++i) {
        if (shape.has(above)) return true;
        above = getUpstreamCell(above);
    }
    return false;
}

// A cut between cells of one row or column is a wall. Diagonal cuts come from ties.
bool Area::isAtWall(Cell cell) const {
    return std::any_of(cuts.begin(), cuts.end(), [cell](const auto& cut) {
        const auto& [one, other] = cut;
        return (one.row == other.row || one.col == other.col) && (one == cell || other == cell);
    });
}

// A diagonal step passes one of the two cells beside it. It is also cut when walls close both ways.
bool Area::isCut(const Cuts& cuts, Cell cell, Cell other) {
    if (cuts.empty()) return false;
    const auto isBetween = [&](Cell a, Cell b) { return cuts.count(std::minmax(a, b)) > 0; };
    if (isBetween(cell, other)) return true;
    if (cell.row == other.row || cell.col == other.col) return false;
    const auto isRoundCut = [&](Cell corner) { return isBetween(cell, corner) || isBetween(corner, other); };
    return isRoundCut({cell.row, other.col}) && isRoundCut({other.row, cell.col});
}

std::set<Cell> Area::findRefilled(const std::set<Cell>& closed, const Cuts& cuts) const {
    std::set<Cell> refilled;
    const std::vector<Cell> cells = shape.getCells();
    for (bool grows = true; grows;) {
        grows = false;
        for (const Cell cell : cells) {
            if (closed.count(cell) || refilled.count(cell)) continue;
            Cell above;
            bool isRefilled = enters.count(cell)
                || (hasPortals && findUpstreamCell(cell, above) && refilled.count(above));
            for (const int side : {-1, 0, 1}) {
                const Cell source = step(cell, getOpposite(flow), side);
                isRefilled = isRefilled || (refilled.count(source) && !isCut(cuts, cell, source));
            }
            if (isRefilled) grows = refilled.insert(cell).second;
        }
    }
    return refilled;
}

void Area::findEnters() {
    enters.clear();
    const std::vector<Cell> cells = shape.getCells();
    Cell above;
    for (const Cell cell : cells) {
        if (!findUpstreamCell(cell, above)) enters.insert(cell);
    }
    // Below a wide hole there are cells that refills reach neither from above nor from the sides. New pieces appear at
    // the top of these cells, too.
    const std::set<Cell> refilled = findRefilled({});
    for (const Cell cell : cells) {
        if (!refilled.count(cell) && !shape.has(getUpstreamCell(cell))) enters.insert(cell);
    }
}

void Area::setFlow(Direction direction) {
    flow = direction;
    findEnters();
}

void Area::openPortals() {
    hasPortals = true;
    findEnters();
}

bool Area::staysRefillable(const std::vector<Cell>& cells) const {
    std::set<Cell> closed = blocked;
    closed.insert(cells.begin(), cells.end());
    return 2 * findRefilled(closed, cuts).size() >= shape.getCells().size();
}

static const std::vector<std::vector<Cell>>& getMatches() {
    static const std::vector<std::vector<Cell>> matches = {
        {{0, 0}, {1, 0}, {2, 0}}, {{0, 0}, {0, 1}, {0, 2}}, {{0, 0}, {0, 1}, {1, 0}, {1, 1}}};
    return matches;
}

// A move completes a match with a candy from a neighbouring cell. `chance` is how likely the match's other candies have
// the same colour.
double Area::countMoves() const {
    const auto* clouds = page->getElementsLayerCfg(kElementsLayerCloud);
    const auto isCandy = [&](Cell cell, bool canBeLocked) {
        const ElementCfg* piece = getPiece(cell);
        if (!piece || piece->getElementType() != kElementCandy) return false;
        if (clouds->getElementCfg(GameKey::getKey(cell.row + top, cell.col))) return false;
        return !blocked.count(cell) || (canBeLocked && piece->getLockLevel() > 0);
    };
    double moves = 0;
    for (const Cell cell : shape.getCells()) {
        for (std::vector<Cell> match : getMatches()) {
            for (Cell& part : match) part = {cell.row + part.row, cell.col + part.col};
            if (!std::all_of(match.begin(), match.end(), [&](Cell part) { return isCandy(part, true); })) continue;
            const double chance = std::pow(1.0 / static_cast<double>(colors.size()), match.size() - 1);
            for (const Cell part : match) {
                if (!isCandy(part, false)) continue;
                for (const auto [rows, cols] : {Cell{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
                    const Cell from{part.row + rows, part.col + cols};
                    const bool isOutside = std::count(match.begin(), match.end(), from) == 0;
                    if (isOutside && isCandy(from, false) && !isCut(cuts, part, from)) moves += chance;
                }
            }
        }
    }
    return moves;
}

std::set<Cell> Area::findMatchable(const std::set<Cell>& closed) const {
    const std::set<Cell> refilled = findRefilled(closed);
    std::set<Cell> found;
    for (const Cell cell : refilled) {
        for (const std::vector<Cell>& match : getMatches()) {
            const auto place = [&](Cell part) { return Cell{cell.row + part.row, cell.col + part.col}; };
            const auto isRefilled = [&](Cell part) { return refilled.count(place(part)) > 0; };
            if (!std::all_of(match.begin(), match.end(), isRefilled)) continue;
            for (const Cell part : match) found.insert(place(part));
        }
    }
    return found;
}

static bool isPermanent(const ElementCfg* piece) {
    const ElementType type = piece ? piece->getElementType() : kElementNone;
    return type == kElementPhonograph || type == kElementJackBox || type == kElementCrystal;
}

int Area::countCellsToExit(Cell cell) const {
    int length = 0;
    for (Cell below{cell.row + 1, cell.col}; shape.has(below); ++below.row, ++length) {
        if (isPermanent(getPiece(below))) return 0;
    }
    return length;
}

bool Area::canBeFinished() const {
    std::set<Cell> closed = blocked;
    std::set<Cell> matchable;
    for (size_t before = closed.size() + 1; closed.size() < before;) {
        before = closed.size();
        matchable = findMatchable(closed);
        std::erase_if(closed, [&](Cell cell) {
            const auto isHit = [&](int rows, int cols) { return matchable.count({cell.row + rows, cell.col + cols}); };
            return !isPermanent(getPiece(cell)) && (isHit(-1, 0) || isHit(1, 0) || isHit(0, -1) || isHit(0, 1));
        });
    }
    const std::vector<Cell> cells = shape.getCells();
    const auto isReached = [&](Cell cell) {
        const ElementCfg* piece = getPiece(cell);
        if (piece && piece->getElementType() == kElementDoll && countCellsToExit(cell) < kMinCellsToExit) return false;
        return matchable.count(cell) || (closed.count(cell) && isPermanent(piece));
    };
    return std::all_of(cells.begin(), cells.end(), isReached);
}

void Area::finishTiles() {
    for (const Cell cell : enters) getTile(cell)->setTileType(kTileEnter);
    for (const Cell cell : shape.getCells()) {
        getTile(cell)->setOutDirection(flow);
        Cell above;
        if (!hasPortals || shape.has(getUpstreamCell(cell)) || !findUpstreamCell(cell, above)) continue;
        getTile(cell)->setTileType(kTileOrdinary);
        getTile(cell)->setEnterTileRow(above.row + top);
        getTile(cell)->setEnterTileCol(above.col);
        getTile(above)->setExitTileRow(cell.row + top);
        getTile(above)->setExitTileCol(cell.col);
    }
}

}  // namespace content
