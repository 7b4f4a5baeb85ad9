#pragma once

#include "engine/scene/Application.h"

namespace engine {
class Scene;
class Window;
}

// The game as the engine starts it: fits window, languages and pictures to the device, runs the first scene, and saves
// everything whenever the player leaves.
class AppDelegate : public engine::Application {
public:
    ~AppDelegate() override;

    bool onLaunch() override;
    void onBackground() override;
    void onForeground() override;

    // Steps of the launch that follow the opening of the window.
    static void setSupportLanguage();
    static void setSupportResolutions();
    static void fitResolution(engine::Window* window);

protected:
    virtual engine::Scene* createFirstScene();
};
