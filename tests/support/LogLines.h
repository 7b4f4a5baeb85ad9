#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

// Keeps the log's lines to itself for the length of its scope.
class LogLines {
public:
    LogLines() { engine::Log::setSink([this](const std::string& line) { lines.push_back(line); }); }
    ~LogLines() { engine::Log::setSink(nullptr); }
    LogLines(const LogLines&) = delete;
    LogLines& operator=(const LogLines&) = delete;

    // What was written since the last call.
    std::vector<std::string> take() { return std::exchange(lines, {}); }

private:
    std::vector<std::string> lines;
};
