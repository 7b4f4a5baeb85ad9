#include "level/model/config/GamePageCfg.h"

#include <algorithm>

#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementCfgCreator.h"

using namespace engine;
using namespace lumaro2d;

namespace {

// The most rows and columns of a board that the screen shows at once.
constexpr int kMaxAreaRows = 9;
constexpr int kMaxAreaCols = 11;

}  // namespace

GamePageCfg::GamePageCfg() = default;
GamePageCfg::GamePageCfg(LMDictionary* dictionary) { initWithDic(dictionary); }
GamePageCfg::~GamePageCfg() = default;

GamePageCfg* GamePageCfg::create(LMDictionary* dictionary) { return finishCreate(new GamePageCfg(dictionary), true); }

void GamePageCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    page = readLevelNumber(dictionary, kCfgKeyGamePage);
    nextPage = readLevelNumber(dictionary, kCfgKeyGamePageNextPage);
    initPos = GamePagePos(readLevelSize(dictionary, kCfgKeyGamePageInitPos, kGamePageAbove, kGamePageBelowRight));
    rowSum = readLevelSize(dictionary, kCfgKeyGamePageRowSum, 0, kMaxPageRows);
    colSum = readLevelSize(dictionary, kCfgKeyGamePageColSum, 0, kMaxPageCols);
    const auto readArea = [&](const char* key, int most) {
        return std::clamp(readLevelNumber(dictionary, key), 0, most);
    };
    gameAreaCol = readArea(kCfgKeyGamePageGameAreaCol, std::min(kMaxAreaCols, colSum));
    gameAreaRow = readArea(kCfgKeyGamePageGameAreaRow, std::min(kMaxAreaRows, rowSum));
    candyColorNum = readLevelNumber(dictionary, kCfgKeyGamePageCandyColorNum, 6);
    initCandyColors = readCandyColors(dictionary->tryToGetDictionaryValue(kCfgKeyGamePageInitCandyColors));
    editableRowSum = readLevelSize(dictionary, kCfgKeyGamePageEditableRowSum, 9, kMaxPageRows);
    editableColSum = readLevelSize(dictionary, kCfgKeyGamePageEditableColSum, 11, kMaxPageCols);
    if (auto* repair = dictionary->tryToGetDictionaryValue(kCfgKeyGamePageSpecialRepair)) {
        specialRepair = SpecialRepairCfg::create(repair);
    }
    readLevelRecords(dictionary, kCfgKeyGamePageElementsLayers, layers, &ElementsLayerCfg::getElementsLayerType);
    tiles = TilesLayerCfg::create(dictionary->tryToGetDictionaryValue(kCfgKeyGamePageTilesLayer));
    readLevelRecords(dictionary, kCfgKeyGamePageCheckpoints, checkpoints, &CheckpointCfg::getIndex);
}

void GamePageCfg::initWithDefault() {
    tiles = TilesLayerCfg::create(nullptr);
    auto* candies = ElementsLayerCfg::create(nullptr);
    layers.set(candies->getElementsLayerType(), candies);
    for (int row = 0; row < kMaxAreaRows; ++row) {
        for (int col = 0; col < kMaxAreaCols; ++col) {
            auto* tile = TileCfg::create();
            tile->setTileType(row == 0 ? kTileEnter : kTileOrdinary);
            tile->setRow(row);
            tile->setCol(col);
            tiles->addTileCfg(tile);

            ElementCfg* candy = ElementCfgCreator::createElementCfg("001");
            candy->setRow(row);
            candy->setCol(col);
            candies->addElementCfg(candy);
        }
    }
    auto* checkpoint = CheckpointCfg::create(nullptr);
    checkpoints.set(checkpoint->getIndex(), checkpoint);
}

void GamePageCfg::fitToTiles() {
    rowSum = 0;
    colSum = 0;
    if (!tiles) return;
    for (const auto& entry : tiles->getAllTileCfgsDic()) {
        const TileCfg* tile = entry.second;
        const bool isWritten = tile->getRow() < editableRowSum && tile->getCol() < editableColSum;
        if (!isWritten || tile->getTileType() == kTileNone) continue;
        rowSum = std::max(rowSum, tile->getRow() + 1);
        colSum = std::max(colSum, tile->getCol() + 1);
    }
}

LMDictionary* GamePageCfg::createCfgDic() {
    fitToTiles();
    gameAreaRow = std::min(gameAreaRow, rowSum);
    gameAreaCol = std::min(gameAreaCol, colSum);

    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyGamePage, page);
    writeLevelNumber(dictionary, kCfgKeyGamePageNextPage, nextPage);
    writeLevelNumber(dictionary, kCfgKeyGamePageInitPos, initPos);
    writeLevelNumber(dictionary, kCfgKeyGamePageEditableColSum, editableColSum);
    writeLevelNumber(dictionary, kCfgKeyGamePageEditableRowSum, editableRowSum);
    writeLevelNumber(dictionary, kCfgKeyGamePageCandyColorNum, candyColorNum);
    writeLevelNumber(dictionary, kCfgKeyGamePageRowSum, rowSum);
    writeLevelNumber(dictionary, kCfgKeyGamePageColSum, colSum);
    writeLevelNumber(dictionary, kCfgKeyGamePageGameAreaCol, gameAreaCol);
    writeLevelNumber(dictionary, kCfgKeyGamePageGameAreaRow, gameAreaRow);
    if (specialRepair) dictionary->set(specialRepair->createCfgDic(), kCfgKeyGamePageSpecialRepair);
    if (tiles) dictionary->set(tiles->createCfgDic(editableRowSum, editableColSum), kCfgKeyGamePageTilesLayer);

    auto* writtenLayers = LMDictionary::create();
    for (const auto& [type, layer] : layers) {
        if (!layer->getAllElementsDic().empty()) {
            writtenLayers->set(layer->createCfgDic(rowSum, colSum), std::to_string(type));
        }
    }
    dictionary->set(writtenLayers, kCfgKeyGamePageElementsLayers);
    dictionary->set(writeLevelRecords(checkpoints), kCfgKeyGamePageCheckpoints);
    if (!initCandyColors.empty()) dictionary->set(writeCandyColors(initCandyColors), kCfgKeyGamePageInitCandyColors);
    return dictionary;
}

void GamePageCfg::setSpecialRepairCfg(SpecialRepairCfg* value) { specialRepair = value; }
