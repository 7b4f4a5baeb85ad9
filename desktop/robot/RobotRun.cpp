#include "desktop/robot/RobotRun.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>
#include <vector>

#include <sys/wait.h>
#include <unistd.h>

#include "app/startup/SplashLayer.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"

using namespace engine;

bool RobotRun::readLevels(const std::string& text, int& first, int& last) {
    char dash = 0, rest = 0;
    const int count = std::sscanf(text.c_str(), "%d%c%d%c", &first, &dash, &last, &rest);
    if (count == 1) last = first;
    return (count == 1 || (count == 3 && dash == '-')) && first >= 1 && last >= first;
}

bool RobotRun::onLaunch() {
    std::string folder = (std::filesystem::temp_directory_path() / "robot-XXXXXX").string();
    if (!mkdtemp(folder.data())) return false;
    Files::setWritableFolder(folder);
    return AppDelegate::onLaunch();
}

Scene* RobotRun::createFirstScene() {
    SplashLayer::loadData();
    return Scene::create();
}

static void print(const std::string& line) {
    std::printf("%s\n", line.c_str());
    std::fflush(stdout);
}

static std::string joinMoves(const std::vector<int>& moves) {
    std::string text;
    for (const int count : moves) text += " " + std::to_string(count);
    return text;
}

// Returns in how many games something was wrong.
static int playLevel(int level, uint32_t firstSeed, int seeds) {
    RobotPlayer player(RobotPlayer::Manner::Playful);
    std::vector<int> needed;
    int shuffles = 0, troubles = 0;
    float longestSettle = 0;
    for (uint32_t seed = firstSeed; seed != firstSeed + seeds; ++seed) {
        const RobotPlayer::Report report = player.play(level, seed);
        if (report.end == RobotPlayer::End::Won) needed.push_back(report.moves);
        if (report.end == RobotPlayer::End::Trouble) {
            ++troubles;
            print("TROUBLE " + std::to_string(level) + ", seed " + std::to_string(seed) + ": " + report.trouble);
        }
        shuffles += report.shuffles;
        longestSettle = std::max(longestSettle, report.longestSettle);
    }
    char settle[16];
    std::snprintf(settle, sizeof(settle), "%.1f", longestSettle);
    print(std::to_string(level) + ": " + std::to_string(seeds) + " games, " + std::to_string(needed.size()) + " won"
          + (needed.empty() ? "" : " with" + joinMoves(needed) + " moves") + ", " + std::to_string(shuffles)
          + " shuffles, longest settle " + settle + " s");
    return troubles;
}

// Runs in a process of its own, so that a level leaves nothing to the next and can be played again alone.
static int runAlone(int level, const RobotRun::Play& play) {
    Window::choose(Window::Mode::NoGraphics, {1280, 720});
    constexpr double kNoon = 1700049600;                    // on a day without events that begin or end
    Clock::freeze(kNoon);
    DesktopHost host;
    RobotRun game;
    if (!game.onLaunch()) return 1;
    Director::step(0.02f);
    const int troubles = play(level);
    std::filesystem::remove_all(Files::getWritableFolder());
    return troubles;
}

int RobotRun::playAll(int first, int last, const Play& play) {
    const int most = std::max(static_cast<int>(std::thread::hardware_concurrency()), 1);
    std::map<pid_t, int> levels;                            // level played by each child process
    int troubles = 0;
    const auto waitForOne = [&] {
        int status = 0;
        const int level = levels.extract(wait(&status)).mapped();
        if (!WIFEXITED(status)) print("TROUBLE " + std::to_string(level) + ": the game crashed");
        troubles += WIFEXITED(status) ? WEXITSTATUS(status) : 1;
    };
    for (int level = first; level <= last; ++level) {
        if (static_cast<int>(levels.size()) == most) waitForOne();
        const pid_t process = fork();
        if (process == 0) {
            const int found = runAlone(level, play);
            std::fflush(nullptr);
            _exit(std::min(found, 255));
        }
        levels[process] = level;
    }
    while (!levels.empty()) waitForOne();
    return troubles;
}

int RobotRun::play(int first, int last, uint32_t firstSeed, int seeds) {
    const int troubles = playAll(first, last, [=](int level) { return playLevel(level, firstSeed, seeds); });
    const int count = last - first + 1;
    print(std::to_string(count) + " levels, " + std::to_string(count * seeds) + " games, " + std::to_string(troubles) + " had trouble");
    return troubles > 0 ? 1 : 0;
}
