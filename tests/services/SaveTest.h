#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "tests/support/TestPlayer.h"

// Keeps temporary folders in memory where possible, as some tests save thousands of times.
inline const int kSavesInMemory = access("/dev/shm", W_OK) == 0 ? setenv("TMPDIR", "/dev/shm", 0) : -1;

// A fixture with a new player. It collects the lines of the log.
class SaveTest : public testing::Test, protected TestPlayer {
protected:
    SaveTest() { engine::Log::setSink([this](const std::string& line) { log.push_back(line); }); }
    ~SaveTest() override { engine::Log::setSink({}); }

    std::vector<std::string> log;
};
