#pragma once

#include "engine/base/Map.h"
#include "engine/base/Vector.h"
#include "level/model/data/BoardGrid.h"

class ConveyorData;
class TileCfg;
class TileData;
class TilesLayerCfg;

// The cells of a page during play, with their conveyor belts. In the area being played, each cell is told which
// neighbours refill it.
class TilesLayerData : public BoardGrid {
public:
    static TilesLayerData* create(TilesLayerCfg* cfg);
    TilesLayerData();
    ~TilesLayerData() override;
    void initWithCfg(TilesLayerCfg* cfg);                       // null changes nothing

    TileData* getTileData(int row, int col) const;              // searches the whole page; null for none
    const engine::Map<int, TileData*>& getAllTileDataDic() const { return tiles; }      // by `GameKey`
    const engine::Vector<ConveyorData*>& getAllConveyorData() const { return belts; }

    // Makes the checkpoint's area the one being played. `refresh` also determines which neighbours refill each cell.
    void setToCheckpoint(CheckpointData* checkpoint, bool refresh);

    void refreshEnterTile();                                    // makes new pieces enter at the edge of the area
    void refreshOtherWindRepair();
    void refreshTilesMinorRepair();

private:
    void linkTile(const TileCfg* cfg);
    void buildBelts();
    template <class Visit> void eachTileInCurArea(Visit visit);

    engine::Map<int, TileData*> tiles;
    engine::Vector<ConveyorData*> belts;
};
