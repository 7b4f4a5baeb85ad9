#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class TimedAction;
}

// Rewards on their way from where the player got them to the counter or button that they feed. All places are in the
// points of the layer that they fly over. What flies removes itself. If the layer goes before, the functions are never
// called.
class RewardFlight {
public:
    // Five small pictures, one after another, each with a trail: a handful of coins or jewels.
    struct Spray {
        std::string frame;                          // "TopInfoNode/coin.png"
        engine::Vec2 from, to;
        float apart = 0.08f;                        // seconds between two of them
        float seconds = 0.7f;                       // how long each one flies
        float scale = 1;                            // at the end
    };
    static void fly(engine::Node* layer, const Spray& spray, const std::function<void()>& firstArrived);

    // The icon of a reward itself. It leaves its parent for the layer and ends in a burst.
    struct Single {
        engine::Vec2 to;
        float seconds = 0.7f;
        float scale = 1;                            // on arrival, as a factor of its present one
        bool trail = true;
    };
    static void fly(engine::Node* layer, engine::Node* icon, const Single& single,
                    const std::function<void()>& arrived);

    // Parts of both flights. The way leads sideways first, then up or down.
    static engine::TimedAction* createWay(float seconds, const engine::Vec2& from, const engine::Vec2& to);
    static void addTrail(engine::Node* layer, const engine::Vec2& from, const engine::Vec2& to, float seconds,
                         float delay = 0);
    static void addBurst(engine::Node* layer, const engine::Vec2& position);

    // Lets a counter jump when something arrives; null is ignored.
    static void bump(engine::Node* counter, float delay);
};
