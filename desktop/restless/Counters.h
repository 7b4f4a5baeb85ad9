#pragma once

#include <string>

// The numbers on the screen that stand for something the player owns.
class Counters {
public:
    // Describes the first counter that differs from its record; empty when all are right. Not while numbers roll.
    static std::string findWrong();
};
