#pragma once

#include <functional>

namespace engine {

// The program. A subclass makes the window and the first scene in `onLaunch`. `onBackground` and `onForeground` are
// called between frames, when the program leaves the screen and when it comes back. A process runs one application;
// most tests run none.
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
