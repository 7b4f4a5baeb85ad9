#include <algorithm>
#include <array>
#include <cstdio>
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include <sys/wait.h>
#include <unistd.h>

#include "app/mainscreen/MainScene.h"
#include "bench/Driver.h"
#include "bench/ProcessorTime.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/screens/ScreenList.h"
#include "desktop/screens/ScreenStage.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace {
constexpr float kFrame = 1 / 60.0f;
constexpr int kFramesToRest = 240, kFramesToOpen = 60;
constexpr int kRuns = 5;

using Frames = std::array<double, kFramesToOpen>;       // milliseconds of each frame while a screen opens

struct Opening {
    Frames first{}, again{};
};

void rest() {
    for (int i = 0; i < kFramesToRest; ++i) Director::step(kFrame);
}

// Opens a screen and measures each frame from then on.
void open(const ScreenEntry& entry, Frames& frames) {
    InputQueue::call([&entry] { ScreenList::show(entry.create(), Director::getScene()); });
    for (double& frame : frames) {
        const double start = getProcessorTime();
        Director::step(kFrame);
        frame = getProcessorTime() - start;
    }
}

std::optional<Opening> measure(const ScreenEntry& entry) {
    Window::choose(Window::Mode::Offscreen, {1280, 720});
    Clock::freeze(1700049600);
    DesktopHost host;
    ScreenStage game("MainScene", lumaro2d::LMLanguageType::English, 60);
    if (!game.onLaunch()) return std::nullopt;
    silenceDriver();
    rest();
    Opening opening;
    open(entry, opening.first);
    Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
    rest();
    open(entry, opening.again);
    return opening;
}

// Runs in a process of its own, since one screen would find what another has loaded.
std::optional<Opening> measureAlone(const ScreenEntry& entry) {
    int ends[2];
    if (pipe(ends) != 0) return std::nullopt;
    const pid_t child = fork();
    if (child == 0) {
        const std::optional<Opening> measured = measure(entry);
        _exit(measured && write(ends[1], &*measured, sizeof *measured) == sizeof *measured ? 0 : 1);
    }
    close(ends[1]);
    Opening opening;
    const bool isComplete = read(ends[0], &opening, sizeof opening) == sizeof opening;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    return isComplete ? std::optional(opening) : std::nullopt;
}

// Keeps the shortest time of each frame, to leave out the work of other programs.
void shorten(Frames& frames, const Frames& others) {
    for (size_t i = 0; i < frames.size(); ++i) frames[i] = std::min(frames[i], others[i]);
}

std::optional<Opening> measureOften(const ScreenEntry& entry) {
    std::optional<Opening> shortest = measureAlone(entry);
    for (int i = 1; i < kRuns && shortest; ++i) {
        const std::optional<Opening> opening = measureAlone(entry);
        if (!opening) return std::nullopt;
        shorten(shortest->first, opening->first);
        shorten(shortest->again, opening->again);
    }
    return shortest;
}

struct Longest {
    double first, again;
    const char* screen;
};
}  // namespace

// Measures the screens that are named, or all.
int main(int argc, char** argv) {
    Files::setAssetRoot(ASSETS_FOLDER);
    const std::set<std::string> wanted(argv + 1, argv + argc);
    std::vector<Longest> screens;
    for (const ScreenEntry& entry : ScreenList::getAll()) {
        if (!wanted.empty() && !wanted.count(entry.name)) continue;
        const std::optional<Opening> opening = measureOften(entry);
        if (!opening) {
            std::fprintf(stderr, "%s can't be measured\n", entry.name);
            return 1;
        }
        screens.push_back({std::ranges::max(opening->first), std::ranges::max(opening->again), entry.name});
    }
    std::ranges::sort(screens, std::greater(), &Longest::first);
    std::printf("  first  again  ms of processor time in the longest frame\n");
    for (const Longest& one : screens) std::printf("%7.2f%7.2f  %s\n", one.first, one.again, one.screen);
}
