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

    // Frames until `Director::end`; gives the exit code. In a window they follow the clock, without one they come as
    // fast as they can, each one frame interval long.
    int run();

    // Once, as soon as the running frame has ended: what is called may run frames itself.
    static void callBetweenFrames(std::function<void()> function);
};

}  // namespace engine
