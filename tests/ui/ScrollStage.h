#pragma once

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Node.h"
#include "tests/engine/Stage.h"

// A fixture with a running scene at 60 frames a second, and with fingers that need time to move.
class ScrollStage : public Stage {
protected:
    using Phase = engine::InputQueue::Phase;
    static constexpr float kFrame = 1 / 60.0f;

    ScrollStage() { engine::Clock::freeze(1000); }
    ~ScrollStage() override { engine::Clock::unfreeze(); }

    // Sends one touch, then runs a frame.
    static void finger(Phase phase, const engine::Vec2& point, int id = 0) {
        engine::InputQueue::touch(phase, id, point);
        engine::Director::step(kFrame);
    }

    // Moves a finger evenly, with one step in each frame.
    static void slide(const engine::Vec2& from, const engine::Vec2& to, float seconds, int id = 0) {
        const int frames = std::max(1, static_cast<int>(std::lround(seconds / kFrame)));
        for (int i = 1; i <= frames; ++i) finger(Phase::Moved, from + (to - from) * (i / float(frames)), id);
    }

    static void swipe(const engine::Vec2& from, const engine::Vec2& to, float seconds, int id = 0) {
        finger(Phase::Began, from, id);
        slide(from, to, seconds, id);
        finger(Phase::Ended, to, id);
    }

    static void wait(float seconds) {
        for (int i = 0; i < std::lround(seconds / kFrame); ++i) engine::Director::step(kFrame);
    }
};
