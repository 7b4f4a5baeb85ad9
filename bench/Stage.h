#pragma once

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

// An empty running scene, for the length of a benchmark.
class Stage {
public:
    explicit Stage(engine::Window::Mode mode) {
        engine::Window::choose(mode, {1280, 720});
        engine::Window::create("bench");
        engine::Director::setScene(scene = engine::Scene::create());
        engine::Director::step(0);
    }
    ~Stage() {
        engine::Director::setScene(engine::Scene::create());
        engine::Director::step(0);
    }
    engine::Scene* operator->() const { return scene; }

private:
    engine::RefPtr<engine::Scene> scene;
};
