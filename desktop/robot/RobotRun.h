#pragma once

#include <cstdint>
#include <string>

#include "app/startup/AppDelegate.h"

// Lets the robot play a range of levels on all processors, without graphics, and prints a line for each.
// For the table of `content/levels` it plays without a limit and prints the moves that each level needed.
class RobotRun : public AppDelegate {
public:
    // "12" or "1-740", and how often each is played.
    static bool readLevels(const std::string& text, int& first, int& last);

    // The exit code: 1 when something was wrong.
    static int play(int first, int last, uint32_t firstSeed, int seeds, bool forTable);

    bool onLaunch() override;

protected:
    engine::Scene* createFirstScene() override;
};
