#include "level/model/data/TilesLayerData.h"

#include <set>
#include <span>

#include "board/rules/Cell.h"
#include "engine/base/Log.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ConveyorData.h"

using namespace engine;

namespace {

// A neighbour of a cell. It refills the cell if pieces leave the neighbour in the direction `out` or `orOut`.
struct Source {
    int row, col;                       // offset from the cell
    Direction out;
    Direction orOut = kDirectionNone;
};

// Indexed by the direction in which pieces leave the cell: the two cells diagonally behind it, then the two beside it.
constexpr Source kMinorSources[][4] = {
    {},
    {{1, 1, kDirectionUp, kDirectionLeft}, {1, -1, kDirectionUp, kDirectionRight},
     {0, 1, kDirectionLeft}, {0, -1, kDirectionRight}},
    {{-1, -1, kDirectionDown, kDirectionRight}, {-1, 1, kDirectionDown, kDirectionLeft},
     {0, -1, kDirectionRight}, {0, 1, kDirectionLeft}},
    {{-1, 1, kDirectionLeft, kDirectionDown}, {1, 1, kDirectionLeft, kDirectionUp},
     {-1, 0, kDirectionDown}, {1, 0, kDirectionUp}},
    {{1, -1, kDirectionRight, kDirectionUp}, {-1, -1, kDirectionRight, kDirectionDown},
     {1, 0, kDirectionUp}, {-1, 0, kDirectionDown}},
};

// The neighbours whose wind can blow pieces into the cell, indexed by the same direction.
constexpr Source kWindSources[][2] = {
    {},
    {{0, -1, kDirectionRight}, {0, 1, kDirectionLeft}},
    {{0, -1, kDirectionRight}, {0, 1, kDirectionLeft}},
    {{-1, 0, kDirectionDown}, {1, 0, kDirectionUp}},
    {{-1, 0, kDirectionDown}, {1, 0, kDirectionUp}},
};

// A limit for broken levels: no real page has as many cells on all its belts together.
constexpr int kMaxBeltCells = 5000;

bool isTile(const TileData* tile) { return tile && tile->getTileType() != kTileNone; }

void findSources(const TilesLayerData& layer, const TileData* tile, std::span<const Source> places,
                 Vector<TileData*>& sources) {
    sources.clear();
    if (tile->getOutDirection() == kDirectionNone) return;
    for (const Source& place : places) {
        const int row = tile->getRow() + place.row;
        const int col = tile->getCol() + place.col;
        TileData* source = layer.InCurArea(row, col) ? layer.getTileData(row, col) : nullptr;
        if (!isTile(source)) continue;
        const Direction out = source->getOutDirection();
        if (out == place.out || (out != kDirectionNone && out == place.orOut)) sources.add(source);
    }
}

// Null where the belt ends.
TileData* getNextOnBelt(const TilesLayerData& layer, const TileData* tile) {
    if (TileData* jump = tile->getExitConveyTileData()) return jump;
    if (tile->getConveyType() == kConveyNone) return nullptr;
    const Cell cell = Cell{tile->getRow(), tile->getCol()}.next(tile->getConveyDirection());
    TileData* next = layer.getTileData(cell.row, cell.col);
    return isTile(next) ? next : nullptr;
}

ConveyorData* createBeltFrom(const TilesLayerData& layer, const TileData* start) {
    auto* belt = ConveyorData::create();
    belt->addPos(start->getRow(), start->getCol());
    const TileData* tile = start;
    while (const TileData* next = getNextOnBelt(layer, tile)) {
        const bool isClosed = belt->hasPos(next->getRow(), next->getCol());
        const bool runsOn = next->getConveyType() != kConveyNone || next->getExitConveyTileData();
        belt->addPos(next->getRow(), next->getCol());
        belt->getTilePos(next->getRow(), next->getCol())->setIsPortal(runsOn && next == tile->getExitConveyTileData());
        if (isClosed) break;
        tile = next;
    }
    return belt;
}

}  // namespace

TilesLayerData::TilesLayerData() = default;

TilesLayerData::~TilesLayerData() {
    for (const auto& entry : tiles) entry.second->forgetOtherTiles();
}

TilesLayerData* TilesLayerData::create(TilesLayerCfg* cfg) {
    auto* created = new TilesLayerData();
    created->initWithCfg(cfg);
    return finishCreate(created, true);
}

void TilesLayerData::initWithCfg(TilesLayerCfg* cfg) {
    if (!cfg) return;
    for (const auto& entry : cfg->getAllTileCfgsDic()) {
        auto* tile = TileData::create(entry.second);
        tiles.set(GameKey::getKey(tile->getRow(), tile->getCol()), tile);
    }
    for (const auto& entry : cfg->getAllTileCfgsDic()) linkTile(entry.second);
    buildBelts();
}

void TilesLayerData::linkTile(const TileCfg* cfg) {
    TileData* tile = getTileData(cfg->getRow(), cfg->getCol());
    tile->setEnterPortalTileData(getTileData(cfg->getEnterTileRow(), cfg->getEnterTileCol()));
    tile->setExitPortalTileData(getTileData(cfg->getExitTileRow(), cfg->getExitTileCol()));
    tile->setExitConveyTileData(getTileData(cfg->getExitConveyTileRow(), cfg->getExitConveyTileCol()));
    tile->setEnterConveyTileData(getTileData(cfg->getEnterConveyTileRow(), cfg->getEnterConveyTileCol()));
}

TileData* TilesLayerData::getTileData(int row, int col) const { return tiles.at(GameKey::getKey(row, col)); }

template <class Visit>
void TilesLayerData::eachTileInCurArea(Visit visit) {
    for (int row = getCurStartRow(); row < getCurEndRow(); ++row) {
        for (int col = getCurStartCol(); col < getCurEndCol(); ++col) {
            TileData* tile = getTileData(row, col);
            if (isTile(tile)) visit(tile);
        }
    }
}

// The first round starts a belt at each cell that no other belt cell leads to: starting further on would cut off its
// beginning. The belts that are left then are closed and can start at any of their cells.
void TilesLayerData::buildBelts() {
    std::set<const TileData*> fed;
    for (const auto& entry : tiles) {
        if (entry.second->getConveyType() != kConveyNone) fed.insert(getNextOnBelt(*this, entry.second));
    }
    std::set<int> carried;              // keys of cells on belts
    int cellCount = 0;
    for (bool closed : {false, true}) {
        for (const auto& [key, tile] : tiles) {
            if (tile->getConveyType() == kConveyNone || carried.count(key) || (!closed && fed.count(tile))) continue;
            if (cellCount > kMaxBeltCells) {
                Log::write("Warning: a level has more conveyor belts than cells for them");
                return;
            }
            auto* belt = createBeltFrom(*this, tile);
            belts.add(belt);
            cellCount += belt->getAllPos().size();
            for (TilePos* cell : belt->getAllPos()) carried.insert(GameKey::getKey(cell->getRow(), cell->getCol()));
        }
    }
}

void TilesLayerData::setToCheckpoint(CheckpointData* checkpoint, bool refresh) {
    if (!checkpoint) return;
    moveTo(checkpoint);
    if (!refresh) return;
    if (checkpoint->getIndex() > 0) refreshEnterTile();
    refreshOtherWindRepair();
    refreshTilesMinorRepair();
}

void TilesLayerData::refreshEnterTile() {
    eachTileInCurArea([&](TileData* tile) {
        if (tile->getTileType() != kTileOrdinary || tile->getEnterPortalTileData()) return;
        const bool flowsIn[] = {
            false,
            tile->getRow() == getCurEndRow() - 1,       // up
            tile->getRow() == getCurStartRow(),         // down
            tile->getCol() == getCurEndCol() - 1,       // left
            tile->getCol() == getCurStartCol(),         // right
        };
        if (flowsIn[tile->getOutDirection()]) tile->setTileType(kTileEnter);
    });
}

void TilesLayerData::refreshOtherWindRepair() {
    eachTileInCurArea([&](TileData* tile) {
        findSources(*this, tile, kWindSources[tile->getOutDirection()], tile->getWindRepairFromOtherTiles());
    });
}

void TilesLayerData::refreshTilesMinorRepair() {
    eachTileInCurArea([&](TileData* tile) {
        findSources(*this, tile, kMinorSources[tile->getOutDirection()], tile->getMinorRepairFromTiles());
    });
}
