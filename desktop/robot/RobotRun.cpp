#include "desktop/robot/RobotRun.h"

#include <algorithm>
#include <cstdio>
#include <filesystem>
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
    const int count = std::sscanf(text.c_str(), "%d-%d", &first, &last);
    if (count == 1) last = first;
    return count >= 1 && first >= 1 && last >= first;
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

// True when the board never stood still.
static bool playAndTell(RobotPlayer& player, int level, int seed) {
    const RobotPlayer::Report report = player.play(level, static_cast<uint32_t>(seed));
    const bool isTrouble = report.end == RobotPlayer::End::Trouble;
    const std::string end = isTrouble ? report.trouble : report.end == RobotPlayer::End::Won ? "won" : "lost";
    print((isTrouble ? "TROUBLE " : "") + std::to_string(level) + ", seed " + std::to_string(seed) + ": " + end + ", "
          + std::to_string(report.moves) + " moves");
    return !isTrouble;
}

// A game that is still not won has needed the most moves there are.
static void countNeededMoves(RobotPlayer& player, int level, int seeds) {
    constexpr int kMostMoves = 99;
    std::vector<int> needed;
    for (int seed = 1; seed <= seeds; ++seed) {
        const RobotPlayer::Report report = player.play(level, static_cast<uint32_t>(seed), kMostMoves);
        if (report.end == RobotPlayer::End::Won) needed.push_back(report.moves);
        if (report.end == RobotPlayer::End::Lost) needed.push_back(kMostMoves);
    }
    std::sort(needed.begin(), needed.end());
    std::string line = std::to_string(level);
    for (const int moves : needed) line += " " + std::to_string(moves);
    if (!needed.empty()) print(line);
}

bool RobotRun::playShare(int first, int last, int seeds, bool forTable, int share, int shares) {
    Window::choose(Window::Mode::NoGraphics, {1280, 720});
    Clock::freeze(Clock::now());
    DesktopHost host;
    RobotRun game;
    if (!game.onLaunch()) return false;
    Director::step(0.02f);
    bool isFine = true;
    RobotPlayer player;
    for (int level = first + share; forTable && level <= last; level += shares) countNeededMoves(player, level, seeds);
    for (int i = share; !forTable && i < (last - first + 1) * seeds; i += shares) {
        isFine = playAndTell(player, first + i / seeds, 1 + i % seeds) && isFine;
    }
    std::filesystem::remove_all(Files::getWritableFolder());
    return isFine;
}

int RobotRun::play(int first, int last, int seeds, bool forTable) {
    const int shares = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, (last - first + 1) * seeds);
    std::vector<pid_t> processes;
    for (int share = 0; share < shares; ++share) {
        const pid_t process = fork();
        if (process == 0) {
            const bool isFine = playShare(first, last, seeds, forTable, share, shares);
            std::fflush(nullptr);
            _exit(isFine ? 0 : 1);
        }
        processes.push_back(process);
    }
    int result = 0;
    for (const pid_t process : processes) {
        int status = 0;
        waitpid(process, &status, 0);
        if (status != 0) result = 1;
    }
    return result;
}
