#pragma once

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "engine/scene/Layer.h"

class ConveyorArrowSprite;
class TileSprite;
class TilesLayerData;

// The cells of a page under the pieces, and the arrows on its conveyor belts.
class TilesLayer : public engine::Layer {
public:
    static TilesLayer* create(TilesLayerData* grid, const engine::Size& size);          // null without a grid
    TilesLayer();
    ~TilesLayer() override;
    using engine::Layer::init;
    bool init(TilesLayerData* grid, const engine::Size& size);

    engine::Vec2 getTilePos(int row, int col) const;                                    // the middle of the cell
    TilesLayerData* getTilesLayerData() const { return grid; }
    const engine::Map<int, TileSprite*>& getAllTileSprite() const { return tiles; }     // by `GameKey`

    // How the arrow at `position` has to be changed. Arrows run from cell to cell in straight lines; where the belt
    // turns, they are rotated and moved onto a curve.
    struct Turn {
        float rotation = 0;
        engine::Vec2 offset;
    };
    Turn getConveyorArrowRotation(const engine::Vec2& position) const;
    void updateConveyArrowRotation(float dt);

private:
    void addArrows();

    engine::Map<int, TileSprite*> tiles;
    engine::Vector<ConveyorArrowSprite*> arrows;
    engine::RefPtr<TilesLayerData> grid;
};
