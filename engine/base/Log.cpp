#include "engine/base/Log.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <mutex>
#include <set>

#include <SDL_log.h>

namespace engine {

namespace {
struct Output {
    std::mutex mutex;
    std::function<void(const std::string&)> sink;
    std::set<std::string> written;
};

// Never destroyed: destructors of other objects may still write when the process ends.
Output& output() {
    static auto* shared = new Output;
    return *shared;
}

std::string print(const char* format, va_list arguments) {
    va_list copy;
    va_copy(copy, arguments);
    const int length = std::vsnprintf(nullptr, 0, format, copy);
    va_end(copy);
    std::string line(std::max(length, 0), '\0');
    std::vsnprintf(line.data(), line.size() + 1, format, arguments);
    return line;
}

void writeToSystem(const std::string& line) {
#ifdef ON_PHONE
    SDL_LogWarn(SDL_LOG_CATEGORY_APPLICATION, "%s", line.c_str());      // Android drops an app's standard error
#else
    std::fprintf(stderr, "%s\n", line.c_str());
#endif
}

void send(const std::string& line) {
    std::function<void(const std::string&)> sink;
    {
        std::lock_guard lock(output().mutex);
        sink = output().sink;
    }
    if (sink) sink(line);
    else writeToSystem(line);
}
}  // namespace

void Log::write(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const std::string line = print(format, arguments);
    va_end(arguments);
    send(line);
}

void Log::writeOnce(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    const std::string line = print(format, arguments);
    va_end(arguments);
    {
        std::lock_guard lock(output().mutex);
        if (!output().written.insert(line).second) return;
    }
    send(line);
}

void Log::setSink(std::function<void(const std::string&)> sink) {
    std::lock_guard lock(output().mutex);
    output().sink.swap(sink);
    output().written.clear();
}

}  // namespace engine
