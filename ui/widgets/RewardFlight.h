#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class TimedAction;
}

// Animations of rewards that fly to their counter or button. Positions are in the coordinates of `layer`, to which the
// flying nodes are added. They remove themselves at the end. If the layer is removed before, no callback is called.
class RewardFlight {
public:
    // Five small pictures that leave one after another: a handful of coins or jewels.
    struct Spray {
        std::string frame;                          // "TopInfoNode/coin.png"
        engine::Vec2 from, to;
        float interval = 0.1f;                      // seconds between two of them
        float seconds = 0.8f;                       // how long each one flies
        float scale = 1;                            // at the end
        float fadeIn = 0.05f, fadeOut = 0.1f;       // seconds
        bool sparkles = false;                      // adds trails and stars; all five are visible before they leave
        int forcedSounds = 0;                       // so many arrivals are heard even if another one just was
    };
    static void fly(engine::Node* layer, const Spray& spray, const std::function<void()>& firstArrived);

    // The icon of the reward itself flies. It is moved from its parent to the layer.
    struct Single {
        engine::Vec2 to;
        float seconds = 0.7f;
        float scale = 1;                            // on arrival, as a factor of its present one
        bool trail = true, stars = true;
    };
    static void fly(engine::Node* layer, engine::Node* icon, const Single& single,
                    const std::function<void()>& arrived);

    // Parts of both flights. `createCurvedMove` moves a node along a curve: first sideways, then up or down.
    static engine::TimedAction* createCurvedMove(float seconds, const engine::Vec2& from, const engine::Vec2& to);
    static void addTrail(engine::Node* layer, const engine::Vec2& from, const engine::Vec2& to, float seconds,
                         float delay = 0);
    static void addBurst(engine::Node* layer, const engine::Vec2& position);

    // Lets a counter swell after `delay` seconds, when a reward arrives. Null is ignored.
    static void bump(engine::Node* counter, float delay);
};
