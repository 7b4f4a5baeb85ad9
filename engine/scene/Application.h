#pragma once

#include <functional>

namespace engine {

// The program: makes the window and the first scene, then hears when it leaves the screen and comes back,
// always between frames. There is one in a process, and none in tests.
class Application {
public:
    virtual ~Application() = default;

    // False ends the program.
    virtual bool onLaunch() = 0;
    virtual void onBackground();
    virtual void onForeground();

    // Runs frames until `Director::end` and returns the exit code. On a screen they follow the clock; without one they
    // come as fast as they can, each one frame interval long.
    int run();

    // Calls the function once, when the running frame has ended, so it may run frames itself.
    static void callBetweenFrames(std::function<void()> function);
};

}  // namespace engine
