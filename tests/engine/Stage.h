#pragma once

#include <string>
#include <utility>
#include <vector>

#include <gtest/gtest.h>

#include "engine/platform/InputQueue.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

// A fixture with a running scene without graphics, the touches of one finger, and a list in which tests note events.
class Stage : public testing::Test {
public:
    void note(const std::string& event) { events.push_back(event); }

protected:
    Stage() {
        engine::Window::choose(engine::Window::Mode::NoGraphics, {1280, 720});
        engine::Window::create("test");
        engine::Director::setScene(scene = engine::Scene::create());
        engine::Director::step(0);
    }
    ~Stage() override { engine::Director::end(); }

    void press(const engine::Vec2& point) { touch(engine::InputQueue::Phase::Began, point); }
    void drag(const engine::Vec2& point) { touch(engine::InputQueue::Phase::Moved, point); }
    void lift(const engine::Vec2& point) { touch(engine::InputQueue::Phase::Ended, point); }
    void tap(const engine::Vec2& point) {
        press(point);
        lift(point);
    }
    void touch(engine::InputQueue::Phase phase, const engine::Vec2& point) {
        engine::InputQueue::touch(phase, 0, point);
        engine::Director::step(0);
    }

    std::vector<std::string> takeEvents() { return std::exchange(events, {}); }

    engine::RefPtr<engine::Scene> scene;
    std::vector<std::string> events;
};

using Events = std::vector<std::string>;
