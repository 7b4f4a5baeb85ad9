#pragma once

#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "tests/support/TestPlayer.h"

// A player and the lines of the log.
class SaveTest : public testing::Test, protected TestPlayer {
protected:
    SaveTest() { engine::Log::setSink([this](const std::string& line) { log.push_back(line); }); }
    ~SaveTest() override { engine::Log::setSink({}); }

    std::vector<std::string> log;
};
