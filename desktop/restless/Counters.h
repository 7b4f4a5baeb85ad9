#pragma once

#include <string>

// The numbers on the screen that stand for something the player owns.
class Counters {
public:
    // Describes a counter that shows something else than the player's records say; empty when all counters are right.
    // Not to be called while numbers still roll.
    static std::string findWrong();
};
