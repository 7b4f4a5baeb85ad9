#pragma once

#include <functional>
#include <optional>
#include <string>

#include <gtest/gtest.h>

#include "desktop/fingers/Fingers.h"
#include "desktop/host/DesktopHost.h"
#include "engine/base/Geometry.h"
#include "engine/platform/Window.h"
#include "tests/support/TestFolder.h"

// A fixture that runs the whole game, several times if needed, as one device does. Each run is a child process. Only
// the player's files and what a run notes with `note` reach the next run.
class GameTest : public testing::Test, protected Fingers {
protected:
    // `frame` is the length of a frame and `pause` the time after each touch, both in seconds. Tests that play for
    // long use longer ones. 64ths of a second have few decimals, so files hold such times exactly.
    explicit GameTest(double frame = 1 / 64.0, double pause = 0.1);

    static constexpr double kDay = 86400;

    using Run = std::function<void()>;
    void play(const Run& run);                      // the game ends normally; leaked memory fails the test
    void playUntilKilled(const Run& run);           // the process is killed where the run ends

    // The functions below are called within a run. `start` starts the game without its splash screen, in two steps:
    // `launch` opens the window and sets what depends on it, `load` loads the data and starts the services.
    void start();
    void launch();
    void load();
    void waitForServices();                         // waits for configuration, prices and the server's time

    void note(const std::string& text) const;
    std::string readNote() const;

    static bool countsHeap();                       // whether `getHeapSize` works, as it does with sanitizers
    static size_t getHeapSize();                    // bytes in use; call it only if `countsHeap`

    TestFolder files;                               // the player's saved files
    TestFolder notes;
    std::string assets = ASSETS_FOLDER;
    bool failsOnWarnings = true;                    // while true, a warning in the log fails the run
    engine::Window::Mode mode = engine::Window::Mode::NoGraphics;
    engine::Size screen{1920, 1080};                // pixels
    double now = 1700049600;                        // when the next run begins; by default 2023-11-15 12:00 UTC
    std::optional<DesktopHost> host;

private:
    void run(const Run& game, bool isKilled);
};
