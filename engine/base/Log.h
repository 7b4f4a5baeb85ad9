#pragma once

#include <functional>
#include <string>

namespace engine {

// Takes warnings and errors, one line each. The program goes on after every one of them. Any thread may write.
class Log {
public:
    static void write(const char* format, ...) __attribute__((format(printf, 1, 2)));

    // Writes a line only the first time, for example about a missing file that is asked for in every frame.
    static void writeOnce(const char* format, ...) __attribute__((format(printf, 1, 2)));

    // Sets the function that gets the lines. Without one they go to standard error, or to the phone's log. Also makes
    // `writeOnce` forget which lines it has written.
    static void setSink(std::function<void(const std::string&)> sink);
};

}  // namespace engine
