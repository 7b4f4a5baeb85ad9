#include "level/model/data/TileData.h"

#include <algorithm>

#include "board/rules/BoardTimes.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/data/SpecialRepairData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/model/elements/MoveableElementData.h"

TileData::TileData()
    : TileTraits(kTileOrdinary), savedVelocity(ConstantRes::getElementStartMoveVelocity() * kGameSpeedScale) {}
TileData::~TileData() = default;

TileData* TileData::create(TileCfg* cfg) {
    auto* created = new TileData();
    created->initWithCfg(cfg);
    return engine::finishCreate(created, true);
}

void TileData::initWithCfg(TileCfg* cfg) {
    if (!cfg) return;
    TileTraits::operator=(*cfg);
    specialRepair = SpecialRepairData::create(cfg->getSpecialRepairCfg());
}

void TileData::setSpecialRepairData(SpecialRepairData* value) { specialRepair = value; }

engine::Vec2 TileData::getDirectRepairFrom() const {
    const engine::Vec2 step = DirectionToVec2::getVec2WithDirection(getOutDirection());     // y grows upwards
    return {getRow() + step.y, getCol() - step.x};
}

bool TileData::isWindRepairFromOtherTiles(int row, int col) const {
    return std::any_of(windSources.begin(), windSources.end(), [&](TileData* tile) {
        return tile->getRow() == row && tile->getCol() == col;
    });
}

void TileData::forgetOtherTiles() {
    enterPortal = nullptr;
    exitPortal = nullptr;
    enterConvey = nullptr;
    exitConvey = nullptr;
    minorSources.clear();
    windSources.clear();
}
