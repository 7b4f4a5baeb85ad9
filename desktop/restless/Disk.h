#pragma once

#include <functional>

// What the game writes, until the process dies in the middle of it.
class Disk {
public:
    // After so many whole files the next one stays a part; then the function ends the process.
    static void failAfter(int files, std::function<void()> end);
};
