#pragma once

#include "engine/scene/Application.h"

namespace engine {
class Scene;
class Window;
}

// The application object that the engine starts. It adapts window, languages and pictures to the device, shows the
// first scene, and saves everything when the game goes to the background.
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
