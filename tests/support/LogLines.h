#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

// Keeps the log's lines to itself for the length of its scope: those of its own thread, since others may still be busy
// with the test before, or those of all. Lines of other threads that it doesn't want are dropped.
class LogLines {
public:
    enum class From { ThisThread, AllThreads };

    explicit LogLines(From from = From::ThisThread) {
        engine::Log::setSink([kept = kept, from, own = std::this_thread::get_id()](const std::string& line) {
            if (from == From::ThisThread && std::this_thread::get_id() != own) return;
            const std::lock_guard lock(kept->mutex);
            kept->lines.push_back(line);
        });
    }
    ~LogLines() { engine::Log::setSink(nullptr); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    // What was written since the last call.
    std::vector<std::string> take() {
        const std::lock_guard lock(kept->mutex);
        return std::exchange(kept->lines, {});
    }

private:
    struct Kept {
        std::mutex mutex;
        std::vector<std::string> lines;
    };
    const std::shared_ptr<Kept> kept = std::make_shared<Kept>();       // a thread may be writing while the scope ends
};
