#include "engine/base/Log.h"

#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <vector>

namespace engine {

namespace {
struct Output {
    std::mutex mutex;
    std::function<void(const std::string&)> sink;
};

// Never destroyed: destructors of other objects may still write when the process ends.
Output& output() {
    static auto* shared = new Output;
    return *shared;
}
}  // namespace

void Log::write(const char* format, ...) {
    va_list arguments, copy;
    va_start(arguments, format);
    va_copy(copy, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, copy);
    va_end(copy);
    std::vector<char> line(length > 0 ? length + 1 : 1);
    std::vsnprintf(line.data(), line.size(), format, arguments);
    va_end(arguments);

    std::function<void(const std::string&)> sink;
    {
        std::lock_guard lock(output().mutex);
        sink = output().sink;
    }
    if (sink) sink(line.data());
    else std::fprintf(stderr, "%s\n", line.data());
}

void Log::setSink(std::function<void(const std::string&)> sink) {
    std::lock_guard lock(output().mutex);
    output().sink.swap(sink);
}

}  // namespace engine
