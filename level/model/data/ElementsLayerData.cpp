#include "level/model/data/ElementsLayerData.h"

#include <set>

#include "board/rules/GameController.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementDataCreator.h"
#include "level/model/elements/TwoByTwo.h"

using namespace engine;

ElementsLayerData::ElementsLayerData() = default;

ElementsLayerData::~ElementsLayerData() {
    for (const auto& entry : elements) {
        if (auto* element = dynamic_cast<ClearableElementData*>(entry.second)) element->forgetClears();
    }
}

ElementsLayerData* ElementsLayerData::create(ElementsLayerCfg* cfg) {
    auto* created = new ElementsLayerData();
    created->initWithCfg(cfg);
    return finishCreate(created, true);
}

static bool coversTwoByTwo(ElementData* element) {
    if (dynamic_cast<TwoByTwoData*>(element)) return true;
    const auto* car = dynamic_cast<CarData*>(element);
    return car && car->getIsBig();
}

void ElementsLayerData::initWithCfg(ElementsLayerCfg* cfg) {
    if (!cfg) return;
    type = cfg->getElementsLayerType();
    for (const auto& entry : cfg->getAllElementsDic()) {
        ElementData* element = ElementDataCreator::sharedInstance()->createElementData(entry.second);
        if (!element) continue;
        const int row = entry.second->getRow();
        const int col = entry.second->getCol();
        elements.set(GameKey::getKey(row, col), element);
        if (!coversTwoByTwo(element)) continue;
        elements.set(GameKey::getKey(row + 1, col), element);
        elements.set(GameKey::getKey(row + 1, col + 1), element);
        elements.set(GameKey::getKey(row, col + 1), element);
    }
}

ElementData* ElementsLayerData::getElementData(int row, int col) const {
    return elements.at(GameKey::getKey(row, col));
}

void ElementsLayerData::setElementData(int row, int col, ElementData* element) {
    if (element && InMaxArea(row, col)) elements.set(GameKey::getKey(row, col), element);
}

void ElementsLayerData::removeElementData(int row, int col) {
    if (InMaxArea(row, col)) elements.remove(GameKey::getKey(row, col));
}

void ElementsLayerData::replaceAllElementData(const Map<int, ElementData*>& others) { elements = others; }

void ElementsLayerData::setToCheckpoint(CheckpointData* checkpoint) {
    if (checkpoint) moveTo(checkpoint);
}

// Whether the piece ends the path of another one that falls or is blown towards it.
static bool isObstacle(const ElementData* element) {
    if (!element) return false;
    const ElementType type = element->getElementType();
    return type == kElementPhonograph || type == kElementCrystal || type == kElementJackBox;
}

void ElementsLayerData::getNextTiles(Vector<TileData*>& tiles, int row, int col) const {
    const auto* rules = GameController::sharedInstance();
    const auto findTile = [&](int row, int col) {
        TileData* tile = rules->getTileData(row, col);
        return tile && tile->getTileType() != kTileNone ? tile : nullptr;
    };

    std::set<const TileData*> walked;           // portals and wind can form a loop
    for (TileData* tile = findTile(row, col); tile && walked.insert(tile).second;) {
        const TileData* portal = tile->getExitPortalTileData();
        const Direction out = tile->getOutDirection() == kDirectionNone ? kDirectionDown : tile->getOutDirection();
        const Vec2 step = DirectionToVec2::getVec2WithDirection(out);
        const int nextRow = portal ? portal->getRow() : tile->getRow() - int(step.y);
        const int nextCol = portal ? portal->getCol() : tile->getCol() + int(step.x);
        if (!InCurArea(nextRow, nextCol) || isObstacle(getElementData(nextRow, nextCol))) return;
        TileData* next = findTile(nextRow, nextCol);
        if (!next || walked.count(next) || rules->isBoarded(tile->getRow(), tile->getCol(), nextRow, nextCol)) return;
        tiles.add(next);
        if (next->getTileType() == kTileExit) return;
        tile = next;
    }
}
