#include "level/model/elements/Car.h"

#include <algorithm>

#include "level/model/elements/ElementCode.h"

using lumaro2d::LMVec2;

namespace {

CellPoints getTiles(int row, int col, bool isBig) {
    CellPoints tiles;
    tiles.add(LMVec2::create(row, col));
    if (!isBig) return tiles;
    tiles.add(LMVec2::create(row + 1, col));
    tiles.add(LMVec2::create(row, col + 1));
    tiles.add(LMVec2::create(row + 1, col + 1));
    return tiles;
}

CellBlock getBlock(int row, int col, bool isBig) {
    const int side = isBig ? 2 : 1;
    return {row, col, side, side};
}

}  // namespace

std::string CarCfg::getCfgCode() const {
    return ElementCode::writeCells(road) + "b" + std::to_string(isBig) + "e" + std::to_string(isEnd) + getTypeCode();
}

void CarCfg::initWithCode(const std::string& text) {
    ElementCfg::initWithCode(text);
    const ElementCode code(text);
    isEnd = code.getNumber("e", 1, isEnd) != 0;
    isBig = code.getNumber("b", 1, isBig) != 0;
    road = code.getCells();
}

CellPoints CarCfg::getOccupiedTiles() const { return getTiles(getRow(), getCol(), isBig); }
bool CarCfg::isOccupyTile(int row, int col) const { return getBlock(getRow(), getCol(), isBig).contains(row, col); }

void CarData::initWithCfg(CarCfg* cfg) {
    if (!cfg) return;
    ElementData::initWithCfg(cfg);
    isEnd = cfg->getIsEnd();
    isBig = cfg->getIsBig();
    setCanClear(!isEnd);
    setCanClearByNearMatch(!isEnd);
    road = cfg->getAllLinePos().copyCells();
}

std::string CarData::getFrameName() const {
    if (isEnd) return isBig ? "GameElement/Car/terminal_big.png" : "GameElement/Car/terminal_small.png";
    switch (getCurrentDirection()) {
        case kDirectionUp: return "GameElement/Car/car_up.png";
        case kDirectionDown: return "GameElement/Car/car_down.png";
        default: return "GameElement/Car/car_left.png";         // also for cars that head right
    }
}

int CarData::getMaxedTargeted() const { return isEnd ? 0 : road.size() - 1 - getCurrentPosIndex() - clearCount; }

CellPoints CarData::getOccupiedTiles() const { return getTiles(getRow(), getCol(), isBig); }
bool CarData::isOccupyTile(int row, int col) const { return getBlock(getRow(), getCol(), isBig).contains(row, col); }

int CarData::getCurrentPosIndex() const { return std::max(0, road.find(getRow(), getCol())); }

Direction CarData::getIndexDirection(int index) const {
    if (road.size() < 2) return kDirectionUp;

    const int step = std::clamp(index, 0, road.size() - 2);     // the last cell keeps the direction of the last step
    const int rows = road.at(step + 1)->getRow() - road.at(step)->getRow();
    const int cols = road.at(step + 1)->getCol() - road.at(step)->getCol();
    if (rows == 0 && cols == 1) return kDirectionRight;
    if (rows == 0 && cols == -1) return kDirectionLeft;
    if (rows == 1 && cols == 0) return kDirectionDown;
    return kDirectionUp;
}
