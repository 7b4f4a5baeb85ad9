#pragma once

#include "engine/base/Map.h"

namespace lumaro2d {
class LMDictionary;
}
class TileCfg;

// The cells of a page as a level defines them. Keys come from `GameKey`.
class TilesLayerCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyTilesLayerCol = "a";
    static constexpr const char* kCfgKeyTilesLayerRow = "b";
    static constexpr const char* kCfgKeyTilesLayerSpecialRepair = "c";
    static constexpr const char* kCfgKeyTilesLayerTiles = "d";
    static constexpr const char* kCfgKeyTilesLayerUseOwnInit = "e";

    static TilesLayerCfg* create(lumaro2d::LMDictionary* dictionary);
    TilesLayerCfg();
    explicit TilesLayerCfg(lumaro2d::LMDictionary* dictionary);
    ~TilesLayerCfg() override;
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic(int rows, int cols) const;         // writes this many cells, from (0, 0) on

    TileCfg* getTileCfg(int key) const { return tiles.at(key); }            // null for none
    TileCfg* getTileCfg(int row, int col) const;
    const engine::Map<int, TileCfg*>& getAllTileCfgsDic() const { return tiles; }

    void addTileCfg(TileCfg* tile);                                         // puts it at its own row and column
    void deleteTileCfg(int key);

private:
    engine::Map<int, TileCfg*> tiles;
};
