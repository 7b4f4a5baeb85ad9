#pragma once

namespace engine {
class Node;
}
class TileData;
class TilesLayerData;

// Draws the part of a conveyor belt that lies on one cell. It is put together from four quarters, which depend on where
// the belt comes from and whether it goes on.
class ConveyorBelt {
public:
    static engine::Node* create(const TileData* tile, const TilesLayerData* grid);     // null without a belt
};
