#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class TimedAction;
}

// Animations for the parts of a dialog that fills the window, for use in its `playEntrance` and `playExit`. They first
// stop the other actions of the part, and ignore null. `position` is the position of the part at rest, `offset` the
// distance from there to its start or end. Times are in seconds. For parts that pop up see `NodeUtil::runShowAction`.
class Entrance {
public:
    static void slideIn(engine::Node* part, engine::Vec2 position, const engine::Vec2& offset, float delay = 0,
                        float seconds = 0.25f);
    static void slideOut(engine::Node* part, engine::Vec2 position, const engine::Vec2& offset, float delay = 0,
                         float seconds = 0.25f);
    static void fadeIn(engine::Node* part, float delay = 0, float seconds = 0.2f);
    static void fadeOut(engine::Node* part, float delay = 0, float seconds = 0.2f);

private:
    static void start(engine::Node* part, float delay, engine::TimedAction* action);
};
