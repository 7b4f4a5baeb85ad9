#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class Sprite;
}
class Reward;

// Rewards that burst out of a box onto an arc high above it, the first one to the left, and float there with their
// counts below them.
class RewardFan {
public:
    // Adds reward `index` (from 0) of `total`. `delay` is when the first reward starts, in seconds. The sheet of the
    // main screens has to be loaded. Returns the icon; icon and count are children of the layer.
    static engine::Sprite* add(engine::Node* layer, const Reward* reward, int index, int total,
                               const engine::Vec2& box, float delay);
};
