#pragma once

#include <functional>
#include <string>

// Lets the process die while the game writes a file.
class Disk {
public:
    // The first function is asked three times for each file: with half of it written, before the new file takes the
    // place of the old one, and after that. When it returns true, the second one has to end the process.
    static void failWhen(std::function<bool(const std::string& name)> isEnd, std::function<void()> endProcess);
};
