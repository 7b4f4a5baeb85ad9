#include "desktop/robot/BoardCheck.h"

#include <cmath>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/GameController.h"
#include "board/sprites/ElementSprite.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ElementData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"

using namespace engine;

static std::string describe(const std::string& fault, int row, int col) {
    return fault + " at " + std::to_string(row) + "," + std::to_string(col);
}

static std::string describe(const std::string& fault, const ElementData* piece, int row, int col) {
    return describe(fault + " of type " + std::to_string(piece->getElementType()), row, col);
}

std::string BoardCheck::findFault(const GameLayer& scene) {
    const GamePageLayer* page = scene.getPlayingPage();
    const TilesLayerData& tiles = *page->getGamePageData()->getTilesLayerData();
    if (const char* work = scene.getPlayingCandyLayer()->getUnfinishedWork()) return std::string("forgotten: ") + work;
    for (const auto& [type, layer] : page->getAllElementLayer()) {
        std::string fault = checkPictures(*layer, tiles, type == kElementsLayerCandy);
        if (fault.empty()) fault = checkRecords(*layer, tiles);
        if (!fault.empty()) return fault + " in layer " + std::to_string(type);
    }
    return checkCells(tiles);
}

std::string BoardCheck::checkPictures(const ElementLayer& layer, const TilesLayerData& tiles, bool isCandies) {
    for (const auto& [key, sprite] : layer.getAllElementSprite()) {
        const Vec2 cell = GameKey::getRowCol(key);
        const int row = static_cast<int>(cell.x), col = static_cast<int>(cell.y);
        if (!tiles.InCurArea(row, col)) continue;
        const ElementData* piece = sprite->getElementData();
        if (layer.getElementsLayerData()->getElementData(row, col) != piece) return describe("another record", piece, row, col);
        if (!sprite->getParent()) return describe("a piece that isn't shown", piece, row, col);
        if (!isCandies) continue;

        const float away = glm::distance(sprite->getPosition(), layer.getTilePos(row, col));
        const float tile = glm::distance(layer.getTilePos(0, 0), layer.getTilePos(0, 1));
        const bool isBetweenCells = away > tile * 0.5f && away < tile * 0.9f;       // as pieces of several cells are
        if (away > 1 && !isBetweenCells) return describe("a piece off its cell", piece, row, col);
        if (sprite->getParent() != &layer) return describe("a piece left on another layer", piece, row, col);
        if (!sprite->isVisible() || std::abs(sprite->getScale() - 1) > 0.05f) return describe("a hidden or scaled piece", piece, row, col);
        if (!sprite->isAtRest() && !piece->getIsCovered()) return describe("a piece that stays locked", piece, row, col);
    }
    return "";
}

std::string BoardCheck::checkRecords(const ElementLayer& layer, const TilesLayerData& tiles) {
    for (const auto& [key, piece] : layer.getElementsLayerData()->getAllElementDataDic()) {
        const int row = piece->getRow(), col = piece->getCol();
        if (!tiles.InCurArea(row, col)) continue;
        if (!layer.getAllElementSprite().contains(key)) return describe("no picture", piece, row, col);
        if (piece->getTargetedMissile() != 0) return describe("a rocket still counted for a piece", piece, row, col);
    }
    return "";
}

std::string BoardCheck::checkCells(const TilesLayerData& tiles) {
    const GameController* rules = GameController::sharedInstance();
    for (const auto& entry : tiles.getAllTileDataDic()) {
        TileData* tile = entry.second;
        const int row = tile->getRow(), col = tile->getCol();
        if (!tiles.InCurArea(row, col)) continue;
        if (tile->getTargetedMissile() != 0) return describe("a rocket still counted for a cell", row, col);
        if (tile->getTileType() == kTileNone || tile->getIsCovered() || rules->getElementData(row, col, kElementsLayerCandy)) continue;
        const TileData* source = rules->getRepairFromTileData(tile);
        const bool hasSource = source && rules->getElementData(source->getRow(), source->getCol(), kElementsLayerCandy);
        if (tile->getTileType() == kTileEnter || hasSource) return describe("a cell that isn't refilled", row, col);
    }
    return "";
}
