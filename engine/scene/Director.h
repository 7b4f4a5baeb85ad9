#pragma once

#include "engine/base/Geometry.h"

namespace engine {

class Scene;

// Runs the frames of the one scene that is shown, and changes that scene between them.
class Director {
public:
    // The window's size in design points; (0, 0) without a window.
    static Size getWindowSize();

    // Shows the scene from the next frame on, never at once. Null does nothing.
    static void setScene(Scene* scene);
    static Scene* getScene();                       // during a transition, the `Transition` itself

    static void setFrameInterval(double seconds);   // 1/60 by default
    static double getFrameInterval();
    static float getFrameLength();                  // seconds of the running frame; between frames, of the latest

    // For a program in the background: between these two calls `Application::run` runs no frames.
    static void stopLoop();
    static void startLoop();

    // Runs one frame, even while the loop is stopped.
    static void step(float dt);

    // Ends the scene and the loop after this frame, or at once between frames.
    static void end();

    // From here on mostly for the engine's own use.
    static bool isLoopRunning();                    // false only between `stopLoop` and `startLoop`
    static bool hasEnded();
    static bool isInTransition();
};

}  // namespace engine
