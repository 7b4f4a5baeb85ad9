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

// The whole game on one device, from one start to the next. Each run is a process of its own: only what stands in the
// player's files, and what the run notes for the test, reaches the next one.
class GameTest : public testing::Test, protected Fingers {
protected:
    // Tests that play for long take longer frames, in seconds, and a longer pause after each touch. Times in 64ths have
    // few decimals, and files hold them exactly.
    explicit GameTest(double frame = 1 / 64.0, double pause = 0.1);

    static constexpr double kDay = 86400;

    using Run = std::function<void()>;
    void play(const Run& run);                      // the run ends by itself, with nothing leaked
    void playUntilKilled(const Run& run);           // the process is killed where the run ends

    // The rest is for runs. The game starts in two steps, without its splash: the window with all that depends on it, then
    // data and services.
    void start();
    void launch();
    void load();
    void waitForServices();                         // waits for configuration, prices and the server's time

    void note(const std::string& text) const;
    std::string readNote() const;

    static bool countsHeap();                       // true with sanitizers, which alone count exactly
    static size_t getHeapSize();                    // bytes in use; call it only where they are counted

    TestFolder files;                               // the player's
    TestFolder notes;
    std::string assets = ASSETS_FOLDER;
    bool isHealthy = true;                          // while true, a warning in the log fails the run
    engine::Window::Mode mode = engine::Window::Mode::NoGraphics;
    engine::Size screen{1920, 1080};                // pixels
    double now = 1700049600;                        // when the next run begins; 2023-11-15 12:00 UTC at first
    std::optional<DesktopHost> host;

private:
    void run(const Run& game, bool isKilled);
};
