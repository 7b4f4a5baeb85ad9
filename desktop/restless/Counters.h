#pragma once

#include <string>

// The numbers on the screen that stand for something the player owns.
class Counters {
public:
    // The first one that differs from its record, in words; empty when all are right. Not while a number rolls.
    static std::string findWrong();
};
