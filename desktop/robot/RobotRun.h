#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "app/startup/AppDelegate.h"

// Lets the robot play a range of levels on all processors, without graphics, and prints a line for each.
class RobotRun : public AppDelegate {
public:
    // Reads "12" or "1-740"; false for anything else.
    static bool readLevels(const std::string& text, int& first, int& last);

    // Returns the exit code: 1 when something was wrong.
    static int play(int first, int last, uint32_t firstSeed, int seeds);

    // Calls `play` for each level, on all processors. It returns how often something was wrong, `playAll` the sum.
    using Play = std::function<int(int level)>;
    static int playAll(int first, int last, const Play& play);

    bool onLaunch() override;

protected:
    engine::Scene* createFirstScene() override;
};
