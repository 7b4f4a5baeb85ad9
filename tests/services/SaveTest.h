#pragma once

#include <cstdlib>
#include <string>
#include <vector>

#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "tests/support/TestPlayer.h"

// Some tests save thousands of times: in memory that takes seconds.
inline const int kSavesInMemory = access("/dev/shm", W_OK) == 0 ? setenv("TMPDIR", "/dev/shm", 0) : -1;

// A player and the lines of the log.
class SaveTest : public testing::Test, protected TestPlayer {
protected:
    SaveTest() { engine::Log::setSink([this](const std::string& line) { log.push_back(line); }); }
    ~SaveTest() override { engine::Log::setSink({}); }

    std::vector<std::string> log;
};
