#pragma once

#include "engine/scene/Layer.h"

namespace engine {
class Scene;
}

// The logo, behind which the game reads its data and starts its services. The first screen follows at least a second
// after the loading began.
class SplashLayer : public engine::Layer {
public:
    static engine::Scene* scene(bool stays);        // `stays`: no screen follows
    static SplashLayer* create(bool stays);

    using engine::Layer::init;
    bool init(bool stays);
    void onEnterTransitionDidFinish() override;

    void loadGame(float dt);

    // Reads the data and starts the services. Also works without a `SplashLayer`.
    static void loadData();

private:
    static engine::Scene* createFirstScreen();
    static void loadLevels();
    void showFirstScreen();

    bool stays = false;
    int step = 0;                                   // the next step of the loading
    double start = 0;                               // when the loading began
};
