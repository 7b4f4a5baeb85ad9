#pragma once

#include <functional>
#include <string>

namespace engine {

// One line for each thing that went wrong and was survived. Any thread may write.
class Log {
public:
    static void write(const char* format, ...) __attribute__((format(printf, 1, 2)));

    // The same, but a line that was written this way before is skipped. For a missing file or name that is asked for
    // often.
    static void writeOnce(const char* format, ...) __attribute__((format(printf, 1, 2)));

    // Where the lines go; empty: standard error, or the phone's log.
    static void setSink(std::function<void(const std::string&)> sink);     // also makes `writeOnce` forget its lines
};

}  // namespace engine
