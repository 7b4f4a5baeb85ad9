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
    // Reward `index` of so many, from 0. The delay in seconds is that of the first one. The sheet of the main screens
    // has to be loaded. Gives the icon; icon and count are children of the layer.
    static engine::Sprite* add(engine::Node* layer, const Reward* reward, int index, int total,
                               const engine::Vec2& box, float delay);
};
