#pragma once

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
};

}  // namespace engine
