#pragma once

// Lets a restless player play for hours, without graphics: every run of the game is a process of its own on the files
// of the one before, and begins on another screen. Prints how often each screen was met.
class RestlessRun {
public:
    static int play(double seconds, int seed);      // of the game's time; the exit code: 1 when something was wrong
};
