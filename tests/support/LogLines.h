#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

// Collects the log's lines while it exists. By default it keeps only those of the thread that made it and drops all
// others, as other threads may still be busy with the test before.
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

    // The lines written since the last call.
    std::vector<std::string> take() {
        const std::lock_guard lock(kept->mutex);
        return std::exchange(kept->lines, {});
    }

private:
    struct Kept {
        std::mutex mutex;
        std::vector<std::string> lines;
    };
    const std::shared_ptr<Kept> kept = std::make_shared<Kept>();       // shared with threads that still write
};
