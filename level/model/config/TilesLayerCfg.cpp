#include "level/model/config/TilesLayerCfg.h"

#include "level/model/config/GameKey.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TileCfg.h"

using namespace engine;
using namespace lumaro2d;

TilesLayerCfg::TilesLayerCfg() = default;
TilesLayerCfg::TilesLayerCfg(LMDictionary* dictionary) { initWithDic(dictionary); }
TilesLayerCfg::~TilesLayerCfg() = default;

TilesLayerCfg* TilesLayerCfg::create(LMDictionary* dictionary) {
    return finishCreate(new TilesLayerCfg(dictionary), true);
}

void TilesLayerCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    const auto* rows = dictionary->tryToGetArrayValue(kCfgKeyTilesLayerTiles);
    readLevelCells(rows, [&](int row, int col, const std::string& code) {
        auto* tile = TileCfg::create();
        tile->initWithCode(code);
        tile->setCol(col);
        tile->setRow(row);
        addTileCfg(tile);
    });

    // Refill rules and colours of single cells aren't part of the cell codes: each has a list of its own.
    const auto eachEntry = [&](const char* key, auto read) {
        const auto* entries = dictionary->tryToGetArrayValue(key);
        for (int i = 0; entries && i < entries->count(); ++i) {
            const auto* entry = entries->tryToGetDictionaryValue(i);
            if (!entry) continue;
            const int row = readLevelNumber(entry, kCfgKeyTilesLayerRow);
            const int col = readLevelNumber(entry, kCfgKeyTilesLayerCol);
            if (TileCfg* tile = getTileCfg(row, col)) read(tile, entry);
        }
    };
    eachEntry(kCfgKeyTilesLayerSpecialRepair, [](TileCfg* tile, const LMDictionary* entry) {
        tile->setSpecialRepairCfg(
            SpecialRepairCfg::create(entry->tryToGetDictionaryValue(kCfgKeyTilesLayerSpecialRepair)));
    });
    eachEntry(kCfgKeyTilesLayerUseOwnInit, [](TileCfg* tile, const LMDictionary* entry) {
        const auto* colors = entry->tryToGetDictionaryValue(kCfgKeyTilesLayerUseOwnInit);
        if (!colors) return;
        tile->setUseOwnRepairRule(true);
        tile->getInitCandyColors() = readCandyColors(colors);
    });
}

LMDictionary* TilesLayerCfg::createCfgDic(int rows, int cols) const {
    auto* specialRepairs = LMArray::create();
    auto* ownColors = LMArray::create();
    const auto addEntry = [](LMArray* entries, const TileCfg* tile, LMDictionary* value, const char* key) {
        if (!value) return;
        auto* entry = LMDictionary::create();
        writeLevelNumber(entry, kCfgKeyTilesLayerRow, tile->getRow());
        writeLevelNumber(entry, kCfgKeyTilesLayerCol, tile->getCol());
        entry->set(value, key);
        entries->add(entry);
    };

    auto* dictionary = LMDictionary::create();
    dictionary->set(writeLevelCells(rows, cols, [&](int row, int col) -> std::string {
        const TileCfg* tile = getTileCfg(row, col);
        if (!tile) return "0";
        if (const auto* repair = tile->getSpecialRepairCfg()) {
            addEntry(specialRepairs, tile, repair->createCfgDic(), kCfgKeyTilesLayerSpecialRepair);
        }
        if (tile->getUseOwnRepairRule() && !tile->getInitCandyColors().empty()) {
            addEntry(ownColors, tile, writeCandyColors(tile->getInitCandyColors()), kCfgKeyTilesLayerUseOwnInit);
        }
        return tile->getCfgCode();
    }), kCfgKeyTilesLayerTiles);
    if (!specialRepairs->empty()) dictionary->set(specialRepairs, kCfgKeyTilesLayerSpecialRepair);
    if (!ownColors->empty()) dictionary->set(ownColors, kCfgKeyTilesLayerUseOwnInit);
    return dictionary;
}

TileCfg* TilesLayerCfg::getTileCfg(int row, int col) const { return tiles.at(GameKey::getKey(row, col)); }

void TilesLayerCfg::addTileCfg(TileCfg* tile) { tiles.set(GameKey::getKey(tile->getRow(), tile->getCol()), tile); }

void TilesLayerCfg::deleteTileCfg(int key) { tiles.remove(key); }
