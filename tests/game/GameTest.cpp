#include "tests/game/GameTest.h"

#include <cstdio>

#include <sys/wait.h>
#include <unistd.h>

#include "app/startup/AppDelegate.h"
#include "app/startup/SplashLayer.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/date/LMDateOnline.h"
#include "services/analytics/FirebaseConfig.h"
#include "store/iap/IAPManager.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

// A function of the sanitizers; null without them.
extern "C" __attribute__((weak)) size_t __sanitizer_get_current_allocated_bytes();

static constexpr unsigned kLongestRun = 180;        // seconds; a frozen game ends there

GameTest::GameTest(double frame, double pause) {
    Director::setFrameInterval(frame);
    Fingers::pause = pause;
}

// Processes

void GameTest::play(const Run& game) { run(game, false); }
void GameTest::playUntilKilled(const Run& game) { run(game, true); }

void GameTest::run(const Run& game, bool isKilled) {
    std::fflush(nullptr);
    const pid_t process = fork();
    if (process == 0) {
        alarm(kLongestRun);
        game();
        std::fflush(nullptr);
        if (isKilled) _exit(HasFailure());
        Director::end();
        std::exit(HasFailure());
    }
    int status = -1;
    waitpid(process, &status, 0);
    EXPECT_EQ(status, 0) << "the game failed";
}

void GameTest::note(const std::string& text) const { notes.write("note", text); }
std::string GameTest::readNote() const { return Files::readText(notes.getPath() + "note"); }

bool GameTest::countsHeap() { return __sanitizer_get_current_allocated_bytes; }
size_t GameTest::getHeapSize() { return __sanitizer_get_current_allocated_bytes(); }

// The start

void GameTest::start() {
    launch();
    load();
}

void GameTest::launch() {
    Log::setSink([this](const std::string& line) {
        const bool isComplaint = line.starts_with("Warning") || line.starts_with("Error");
        if (isComplaint && failsOnWarnings) ADD_FAILURE() << line;
    });
    Files::setWritableFolder(files.getPath());
    Files::setAssetRoot(assets);
    Clock::freeze(now);
    Random::seed(1);
    host.emplace();

    Window::choose(mode, screen);
    Window* window = Window::create("Corvena");
    ASSERT_NE(window, nullptr);
    Image::setPvrPremultiplied(true);
    AppDelegate::setSupportLanguage();
    AppDelegate::setSupportResolutions();
    AppDelegate::fitResolution(window);
    Director::setScene(Scene::create());
    wait(0.1);
}

void GameTest::load() { SplashLayer::loadData(); }

void GameTest::waitForServices() {
    runFramesUntil(LMDateOnline::isUpdated);
    wait(1.2);
    EXPECT_TRUE(LMDateOnline::isUpdated());
    EXPECT_TRUE(FirebaseConfig::isUpdated());
    EXPECT_TRUE(IAPManager::sharedInstance()->isPricesUpdated());
}
