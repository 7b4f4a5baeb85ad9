#pragma once

namespace engine {
class Node;
}
class TileData;
class TilesLayerData;

// Draws the piece of belt on a cell: four quarters, by where the belt comes from and whether it goes on.
class ConveyorBelt {
public:
    static engine::Node* create(const TileData* tile, const TilesLayerData* grid);     // null without a belt
};
