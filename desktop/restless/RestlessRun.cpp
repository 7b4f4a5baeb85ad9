#include "desktop/restless/RestlessRun.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>
#include <string>

#include <sys/wait.h>
#include <unistd.h>

#include "desktop/restless/Diary.h"
#include "desktop/restless/RestlessGame.h"
#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"

using namespace engine;
namespace fs = std::filesystem;

static constexpr unsigned kLongestRun = 600;        // real seconds, after which a frozen game is ended

static void runGame(Diary& diary, const std::string& screen, int level, uint32_t seed) {
    alarm(kLongestRun);
    diary.logAction("a start, on " + (screen.empty() ? "the first screen" : screen));
    std::mt19937 random(seed);
    Log::setSink([&diary](const std::string& line) { diary.logAction("log: " + line); });
    static constexpr Size kScreens[] = {{1280, 720}, {960, 720}, {1728, 720}};
    Window::choose(Window::Mode::NoGraphics, kScreens[random() % std::size(kScreens)]);
    Clock::freeze(diary.clock);

    using enum RestlessGame::End;
    static constexpr RestlessGame::End kEnds[] = {Quit, Killed, KilledInFrame, KilledWhileWriting, KilledWhileWriting,
                                                  KilledWhileWriting};
    RestlessGame(diary, screen, level, seed).play(20 + random() % 100, kEnds[random() % std::size(kEnds)]);
}

// Runs the game in a child process. False when something was wrong.
static bool runInProcess(Diary& diary, const std::string& screen, int level, uint32_t seed) {
    std::fflush(nullptr);
    const pid_t process = fork();
    if (process == 0) {
        runGame(diary, screen, level, seed);
        std::exit(diary.hasTrouble());              // in builds with sanitizers this also looks for leaks
    }
    int status = -1;
    waitpid(process, &status, 0);
    if (status == 0) return true;
    if (WIFSIGNALED(status)) diary.reportTrouble("The game ended with signal " + std::to_string(WTERMSIG(status)));
    diary.reportTrouble("The game ended with code " + std::to_string(WEXITSTATUS(status)));
    return false;
}

static void printVisits(const Diary& diary) {
    for (const Diary::Visit& visit : diary.visits) {
        if (visit.count > 0) std::printf("%6d %s\n", visit.count, visit.screen);
    }
}

int RestlessRun::play(double seconds, uint32_t seed, const std::string& page, int level) {
    std::string folder = (fs::temp_directory_path() / "restless-XXXXXX").string();
    Diary* diary = Diary::create();
    if (!diary || !mkdtemp(folder.data())) return 1;
    diary->clock = 1700049600;                      // 2023-11-15 12:00 UTC
    const std::string before = folder + "-before";
    const auto& screens = ScreenList::getAll();
    std::mt19937 random(seed);
    bool isFine = true;
    for (int run = 0; isFine && diary->played < seconds; ++run) {
        if (random() % 12 == 0) {                   // a new player
            fs::remove_all(folder);
            fs::create_directory(folder);
            diary->isKnown = false;
            diary->orders = {};
        }
        fs::remove_all(before);
        fs::copy(folder, before, fs::copy_options::recursive);
        Files::setWritableFolder(folder);
        const std::string screen = !page.empty() ? page : run % 2 ? screens[(seed * 7 + run / 2) % screens.size()].name : "";
        isFine = runInProcess(*diary, screen, level, random());
        diary->clock += random() % 4 ? random() % 600 : random() % 200000;
        if (isFine) continue;
        std::printf("%s\n  Run %d of seed %u, on %s; the latest:\n%s  The player's files before it: %s\n", diary->trouble,
                    run, seed, screen.empty() ? "the first screen" : screen.c_str(), diary->describeActions().c_str(),
                    before.c_str());
    }
    printVisits(*diary);
    fs::remove_all(folder);
    if (isFine) fs::remove_all(before);
    return isFine ? 0 : 1;
}
