#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "app/startup/AppDelegate.h"

// Lets the robot play a range of levels on all processors, without graphics, and prints a line for each.
class RobotRun : public AppDelegate {
public:
    // Reads "12" or "1-740". False for any other text, and when the range is empty.
    static bool readLevels(const std::string& text, int& first, int& last);

    // Returns the exit code: 1 when something was wrong.
    static int play(int first, int last, uint32_t firstSeed, int seeds);

    // Calls `play` for each level in a process of its own, on all processors. `play` returns how often something was
    // wrong, and `playAll` the sum for all levels.
    using Play = std::function<int(int level)>;
    static int playAll(int first, int last, const Play& play);

    bool onLaunch() override;

protected:
    engine::Scene* createFirstScene() override;
};
