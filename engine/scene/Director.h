#pragma once

#include "engine/base/Geometry.h"

namespace engine {

class Scene;

// Runs the frames of the one scene that is shown, and changes that scene between them.
class Director {
public:
    // The window's design size; (0, 0) without a window.
    static Size getWindowSize();

    // At the start of the next frame, the first scene too; null: nothing.
    static void setScene(Scene* scene);
    static Scene* getScene();                       // the transition while one runs

    static void setFrameInterval(double seconds);   // 1/60 at first
    static double getFrameInterval();

    // To the background and back.
    static void stopLoop();
    static void startLoop();

    // One frame, whatever the loop does.
    static void step(float dt);

    // Scene and loop end after this frame, or at once between frames.
    static void end();

    // For the layer itself, from here on.
    static bool isLoopRunning();                    // between `startLoop` and `stopLoop`; true at first
    static bool hasEnded();
    static bool isInTransition();
};

}  // namespace engine
