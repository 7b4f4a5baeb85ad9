#pragma once

#include <functional>
#include <string>

// What the game writes, until the process dies in the middle of it.
class Disk {
public:
    // The first function is asked three times for each file: with half of it written, before the new file takes the
    // place of the old one, and after that. When it says yes, the second one ends the process.
    static void failWhen(std::function<bool(const std::string& name)> isEnd, std::function<void()> endProcess);
};
