#pragma once

#include <cstdint>
#include <string>

// Lets a restless player play for hours, without graphics: every run of the game is a process of its own on the files
// of the one before, and every second run begins on another screen. Prints how often each screen was opened.
class RestlessRun {
public:
    // Plays so many seconds of the game's time. With the name of a page all runs begin there, with a level above 0
    // the player has come to that one. Returns the exit code: 1 when something was wrong.
    static int play(double seconds, uint32_t seed, const std::string& page, int level);
};
