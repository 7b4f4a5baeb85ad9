#pragma once

#include <functional>
#include <string>

// Lets the process die while the game writes a file.
class Disk {
public:
    // `isEnd` is called three times for each file that the game writes: when half of the file is written, before the
    // new file replaces the old one, and after that. When it returns true, `endProcess` is called and has to end the
    // process.
    static void failWhen(std::function<bool(const std::string& name)> isEnd, std::function<void()> endProcess);
};
