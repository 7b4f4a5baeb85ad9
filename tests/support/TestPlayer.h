#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

#include "board/rules/GameController.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "framework/date/LMDateOnline.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "tests/support/TestFolder.h"

// A base for fixtures that gives each test a new player: no saved files, a clock that only the test moves, the same
// random numbers in every run, and an app version that the test can set. The game's singletons are reset at the end.
class TestPlayer {
protected:
    static constexpr double kNoon = 1700049600;         // 2023-11-15 12:00 UTC
    static constexpr double kHour = 3600;
    static constexpr double kDay = 86400;

    TestPlayer() {
        useTimeZone("UTC");
        engine::Files::setWritableFolder(folder.getPath());
        engine::Clock::freeze(kNoon);
        engine::Random::seed(1);
        engine::JavaBridge::provide("Lumaro2D/Utility/LMAppHelper", "getAppVersion", [this] { return version; });
    }

    ~TestPlayer() {
        GameController::sharedInstance()->setCurrentGameData(nullptr);
        DataManager::reset();
        DataConfig::reset();
        FirebaseConfig::reset();
        AdManager::reset();
        IAPManager::reset();
        IAPCallback::setDialogFactory({});
        lumaro2d::LMDateOnline::reset();
        engine::AutoreleasePool::drain();
        engine::JavaBridge::clear();
        engine::Clock::unfreeze();
    }

    static UserData* user() { return DataManager::currentUser(); }

    // Forgets the player's data in memory, as when the process is killed. The next access loads the saved files.
    static void restart() {
        DataManager::reset();
        engine::AutoreleasePool::drain();
    }

    static void pass(double seconds) { engine::Clock::advance(seconds); }
    static void setBack(double seconds) { engine::Clock::advance(-seconds); }

    static void useTimeZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }

    TestFolder folder;
    std::string version = "1.3.0";
};
