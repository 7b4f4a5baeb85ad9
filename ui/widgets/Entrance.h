#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Node;
class TimedAction;
}

// How the parts of a window that fills the screen come and go, for `playEntrance` and `playExit` of its dialog. Each
// ends what the part was doing; null is ignored. The place is where the part rests, the offset where it comes from or
// goes to. Times are seconds. For parts that pop up see `NodeUtil::runShowAction`.
class Entrance {
public:
    static void slideIn(engine::Node* part, engine::Vec2 place, const engine::Vec2& offset, float delay = 0,
                        float seconds = 0.25f);
    static void slideOut(engine::Node* part, engine::Vec2 place, const engine::Vec2& offset, float delay = 0,
                         float seconds = 0.25f);
    static void fadeIn(engine::Node* part, float delay = 0, float seconds = 0.2f);
    static void fadeOut(engine::Node* part, float delay = 0, float seconds = 0.2f);

    static void darken(engine::Node* layer, uint8_t opacity);       // puts a veil over the window, behind all that follows

private:
    static void start(engine::Node* part, float delay, engine::TimedAction* action);
};
