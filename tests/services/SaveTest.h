#pragma once

#include <ctime>
#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "tests/support/TestFolder.h"

// A player whose files stand in a folder of their own, with a clock, a version and random numbers that the test sets.
class SaveTest : public testing::Test {
protected:
    static constexpr double kNoon = 1700049600;         // 2023-11-15 12:00 UTC
    static constexpr double kHour = 3600;
    static constexpr double kDay = 86400;

    SaveTest() {
        setenv("TZ", "UTC", 1);
        tzset();
        engine::Files::setWritableFolder(folder.getPath());
        engine::Clock::freeze(kNoon);
        engine::Random::seed(1);
        engine::Log::setSink([this](const std::string& line) { log.push_back(line); });
        engine::JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppVersion", [this] { return version; });
    }

    ~SaveTest() override {
        DataManager::reset();
        DataConfig::reset();
        FirebaseConfig::reset();
        AdManager::reset();
        engine::AutoreleasePool::drain();
        engine::JavaBridge::clear();
        engine::Log::setSink({});
        engine::Clock::unfreeze();
    }

    // The process ended without a save, and the game starts again.
    void restart() {
        DataManager::reset();
        engine::AutoreleasePool::drain();
    }

    static void pass(double seconds) { engine::Clock::advance(seconds); }
    static void setBack(double seconds) { engine::Clock::advance(-seconds); }

    TestFolder folder;
    std::string version = "1.3.0";
    std::vector<std::string> log;
};
