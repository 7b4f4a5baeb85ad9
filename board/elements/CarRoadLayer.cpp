#include "board/elements/CarRoadLayer.h"

#include "board/elements/CarSprite.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/elements/Car.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
constexpr int bits(Direction a, Direction b) { return 1 << a | 1 << b; }
constexpr int kAllSides = bits(kDirectionUp, kDirectionDown) | bits(kDirectionLeft, kDirectionRight);

Direction getOpposite(Direction direction) {
    constexpr Direction kOpposites[] = {kDirectionNone, kDirectionDown, kDirectionUp, kDirectionRight, kDirectionLeft};
    return kOpposites[direction];
}

Direction turnRight(Direction direction) {
    constexpr Direction kNext[] = {kDirectionNone, kDirectionRight, kDirectionLeft, kDirectionUp, kDirectionDown};
    return kNext[direction];
}

Sprite* createPiece(const std::string& name, int z, float rotation, bool flippedX = false, bool flippedY = false) {
    Sprite* piece = SpriteUtil::create("GameLayer/Road/" + name + ".webp");
    piece->setZOrder(z);
    piece->setRotation(rotation);
    piece->setFlippedX(flippedX);
    piece->setFlippedY(flippedY);
    return piece;
}
}  // namespace

CarRoadLayer* CarRoadLayer::create() { return createRef<CarRoadLayer>(); }

std::shared_ptr<CarPathInfo>& CarRoadLayer::getCell(int row, int col) { return cells[GameKey::getKey(row, col)]; }

Vec2 CarRoadLayer::getCellPos(float row, float col) const {
    const float tile = ConstantRes::getTileSize();
    return {(col + 0.5f) * tile, getContentSize().height - (row + 0.5f) * tile};
}

void CarRoadLayer::refreshRoad(const Map<int, ElementSprite*>& sprites, const Vector<CarSprite*>& moving) {
    removeAllChildren();
    cells.clear();
    std::map<int, const CarData*> cars;                     // by `GameKey`; a garage replaces the car that has reached it
    for (const CarSprite* car : moving) cars[GameKey::getKey(car->getRow(), car->getCol())] = car->getCarData();
    for (const auto& entry : sprites) {
        const auto* car = dynamic_cast<CarSprite*>(entry.second);
        if (car) cars[GameKey::getKey(car->getRow(), car->getCol())] = car->getCarData();
    }
    for (const auto& entry : cars) {
        if (entry.second->getIsEnd()) addGarage(*entry.second);
        else addRoad(*entry.second);
    }
    for (const auto& entry : cells) {
        const CarPathInfo& cell = *entry.second;
        Sprite* piece = cell.isEnd ? nullptr : getRoadSprite(cell);
        if (!piece) continue;
        piece->setPosition(getCellPos(static_cast<float>(cell.cell.row), static_cast<float>(cell.cell.col)));
        addChild(piece);
    }
}

void CarRoadLayer::addGarage(const CarData& garage) {
    const int row = garage.getRow(), col = garage.getCol();
    const int size = garage.getIsBig() ? 2 : 1;
    const auto info = std::make_shared<CarPathInfo>(CarPathInfo{{row, col}, true});
    for (int r = row; r < row + size; ++r) {
        for (int c = col; c < col + size; ++c) getCell(r, c) = info;
    }
    Sprite* plate = SpriteUtil::create(garage.getIsBig() ? "GameLayer/Road/end_big.webp" : "GameLayer/Road/end_small.webp");
    const float half = garage.getIsBig() ? 0.5f : 0;
    plate->setPosition(getCellPos(static_cast<float>(row) + half, static_cast<float>(col) + half));
    addChild(plate, size);
}

// The last cell of a road is the garage's.
void CarRoadLayer::addRoad(const CarData& car) {
    const CellList& road = car.getAllLinePos();
    const int last = road.size() - 1;
    for (int i = car.getCurrentPosIndex(); i < last; ++i) {
        const TilePos *here = road.at(i), *next = road.at(i + 1);
        std::shared_ptr<CarPathInfo>& info = getCell(here->getRow(), here->getCol());
        if (!info) {
            info = std::make_shared<CarPathInfo>(CarPathInfo{{here->getRow(), here->getCol()}});
            info->toEnd = i + 1 == last;
            info->end = {next->getRow(), next->getCol()};
        }
        const Direction direction = car.getIndexDirection(i);
        info->open(direction);
        info->open(getOpposite(i == 0 ? direction : car.getIndexDirection(i - 1)));
    }
}

bool CarRoadLayer::isToEndRoad(int row, int col, int endRow, int endCol) const {
    const auto found = cells.find(GameKey::getKey(row, col));
    if (found == cells.end()) return false;
    const CarPathInfo& info = *found->second;
    const auto end = cells.find(GameKey::getKey(endRow, endCol));
    if (info.isEnd) return end != cells.end() && end->second == found->second;      // another cell of a big garage
    return info.toEnd && info.end == Cell{endRow, endCol};
}

// Creates the last piece of a road, before a garage. Its picture depends on whether the cells beside it also lead into
// that garage: such neighbours are drawn as one wide entrance.
Sprite* CarRoadLayer::createGarageEntrance(const CarPathInfo& cell) const {
    constexpr float kAnchor = 0.431472f;
    Direction in = kDirectionNone, from = kDirectionNone;
    for (const Direction side : {kDirectionUp, kDirectionDown, kDirectionLeft, kDirectionRight}) {
        if (!cell.isOpen(side)) continue;
        if (cell.cell.next(side) == cell.end && in == kDirectionNone) in = side;
        else from = side;
    }
    if (in == kDirectionNone) return nullptr;
    const auto isPaved = [&](Direction side) {
        const Cell next = cell.end.next(side);
        return isToEndRoad(next.row, next.col, cell.end.row, cell.end.col);
    };
    if (from == getOpposite(in)) {
        constexpr float kRotations[] = {0, 0, 180, -90, 90};
        const bool right = isPaved(turnRight(in)), left = isPaved(getOpposite(turnRight(in)));
        const int kind = right && left ? 3 : right || left ? 2 : 1;
        Sprite* piece = createPiece("end_" + std::to_string(kind), 6 - kind, kRotations[in], kind == 2 && left);
        piece->setAnchor({0.5f, kAnchor});
        return piece;
    }
    constexpr struct { Direction in, from; float rotation; bool flippedX, flippedY; } kTurns[] = {
        {kDirectionUp, kDirectionLeft, 0, false, false},    {kDirectionUp, kDirectionRight, 0, true, false},
        {kDirectionRight, kDirectionUp, 90, false, false},  {kDirectionRight, kDirectionDown, -90, false, true},
        {kDirectionDown, kDirectionRight, 180, false, false}, {kDirectionDown, kDirectionLeft, 0, false, true},
        {kDirectionLeft, kDirectionUp, 90, false, true},    {kDirectionLeft, kDirectionDown, -90, false, false},
    };
    const bool ahead = isPaved(getOpposite(from)), behind = isPaved(from);
    const int kind = ahead && behind ? 4 : behind ? 3 : ahead ? 2 : 1;
    for (const auto& turn : kTurns) {
        if (turn.in != in || turn.from != from) continue;
        Sprite* piece = createPiece("end_round_" + std::to_string(kind), 5 + kind, turn.rotation, turn.flippedX, turn.flippedY);
        piece->setAnchor({0.5f, turn.flippedY ? 1 - kAnchor : kAnchor});
        return piece;
    }
    return nullptr;
}

Sprite* CarRoadLayer::getRoadSprite(const CarPathInfo& cell) const {
    constexpr Direction up = kDirectionUp, down = kDirectionDown, left = kDirectionLeft, right = kDirectionRight;
    switch (cell.sides) {
        case kAllSides: return createPiece("road_4", -3, 0);
        case kAllSides - (1 << left): return createPiece("road_3", -2, 0);
        case kAllSides - (1 << right): return createPiece("road_3", -2, 180);
        case kAllSides - (1 << up): return createPiece("road_3", -2, 90);
        case kAllSides - (1 << down): return createPiece("road_3", -2, -90);
        default: break;
    }
    if (cell.toEnd) return createGarageEntrance(cell);
    switch (cell.sides) {
        case bits(left, right): return createPiece("road_1", 0, 0);
        case bits(up, down): return createPiece("road_1", 0, 90);
        case bits(right, up): return createPiece("road_2", -1, 0);
        case bits(right, down): return createPiece("road_2", -1, 0, false, true);
        case bits(left, up): return createPiece("road_2", -1, -90);
        case bits(left, down): return createPiece("road_2", -1, -180);
        default: return nullptr;
    }
}
