#include "desktop/robot/LevelTrials.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <functional>
#include <map>
#include <memory>

#include <unistd.h>

#include "desktop/robot/RobotPlayer.h"
#include "desktop/robot/RobotRun.h"
#include "engine/base/AutoreleasePool.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"

using namespace content;

namespace {
constexpr int kGames = 30;                                  // games on each level
constexpr int kFirstGames = 10;                             // a bad draft is given up after these
constexpr int kMaxDrafts = 24;
constexpr double kUsualLimit = 26;
constexpr int kMaxMoves = 99;                               // a game that isn't won by then counts as this long

void playGames(LevelCfg* level, uint32_t firstSeed, int count, int limit, std::vector<int>& moves) {
    RobotPlayer player;
    for (uint32_t seed = firstSeed; seed != firstSeed + count; ++seed) {
        const engine::AutoreleasePool perGame;
        const RobotPlayer::Report report = player.play(LevelData::create(level, kLevelSceneMain), seed, limit);
        moves.push_back(report.end == RobotPlayer::End::Won ? report.moves : kMaxMoves);
        if (report.end != RobotPlayer::End::Trouble) continue;
        std::printf("TROUBLE %d, seed %u: %s\n", level->getLevelID(), seed, report.trouble.c_str());
    }
    std::sort(moves.begin(), moves.end());
}

// The share of games that are won with the level's own limit.
double playShare(LevelCfg* level, uint32_t firstSeed, int count) {
    std::vector<int> moves;
    playGames(level, firstSeed, count, level->getMoves(), moves);
    return static_cast<double>(std::count_if(moves.begin(), moves.end(), [](int needed) { return needed < kMaxMoves; })) / count;
}

double getExcess(double value, double least, double most) {
    return std::max({std::log(least / value), std::log(value / most), 0.0});
}

// How far the games on a level are from what they should be: neither short nor long, and neither all alike nor a matter
// of luck.
double rateFault(const LevelCfg* level, const std::vector<int>& moves) {
    const int least = level->getLevelID() < 30 ? 8 : LevelMaker::getFewestMoves(level->getLevelID()) + 1;
    const double quick = moves[moves.size() / 5], slow = moves[moves.size() * 4 / 5];
    return getExcess(MovesTable::findLimit(level, moves), least, LevelMaker::kMaxMoves - 3)
         + getExcess(slow / quick, 1.35, 2.4) + getExcess(quick, 7, kMaxMoves);
}

struct Trial {
    MovesTable::Games games;
    double limit = kUsualLimit, fault = 99;
};

// The level as the game reads it from its pack.
LevelCfg* readLevel(const MadeLevel& made) { return LevelCfg::create(made.cfg->getLevelID(), made.cfg->createCfgDic()); }

// Whether new games with the limit that follows from these moves are won about as often as they should be.
bool isConfirmed(LevelCfg* level, const std::vector<int>& moves) {
    MovesTable::setLimit(level, moves);
    return std::abs(playShare(level, kGames + 1, kGames) - MovesTable::getWantedShare(level)) < 0.12;
}

Trial tryDraft(int number, const Draft& draft, const Levels& levels) {
    const engine::AutoreleasePool perDraft;
    const MadeLevel made = levels.make(number, draft);
    if (!made.cfg) return {{draft, "", {}}, kMaxMoves};     // counts as too long, so that a smaller draft follows
    LevelCfg* level = readLevel(made);
    Trial trial{{draft, MovesTable::getChecksum(level), {}}};
    std::vector<int>& moves = trial.games.moves;
    playGames(level, 1, kFirstGames, kMaxMoves, moves);
    const bool isGood = rateFault(level, moves) < 0.2 || levels.isHandmade(number);
    if (isGood) playGames(level, kFirstGames + 1, kGames - kFirstGames, kMaxMoves, moves);
    trial.limit = MovesTable::findLimit(level, moves);
    trial.fault = rateFault(level, moves) + (isGood ? 0 : 1);
    if (trial.fault == 0 && !isConfirmed(level, moves)) trial.fault = 0.1;
    return trial;
}

// Each board is tried as it is, and then with more or less to do when its games were too short or too long.
MovesTable::Games findDraft(int number, const Levels& levels) {
    Trial best;
    Draft draft;
    for (int tries = 0; tries < (levels.isHandmade(number) ? 1 : kMaxDrafts) && best.fault > 0; ++tries) {
        const Trial trial = tryDraft(number, draft, levels);
        if (trial.fault < best.fault) best = trial;
        const double change = std::clamp(kUsualLimit / trial.limit, 0.4, 2.0);
        const bool isSized = draft.size != 100 || (change > 0.7 && change < 1.5);
        if (isSized) draft = {draft.board + 1, 100};
        else draft.size = static_cast<int>(std::lround(10 * change)) * 10;
    }
    if (best.fault > 0) std::printf("%d: no draft plays well, the best is off by %.2f\n", number, best.fault);
    return best.games;
}

// Calls `ask` for each level in a process of its own. Gives the answers by level.
std::map<int, std::string> askAll(int first, int last, const std::function<std::string(int level)>& ask) {
    const auto close = [](std::FILE* file) { std::fclose(file); };
    const std::unique_ptr<std::FILE, decltype(close)> file(std::tmpfile(), close);
    RobotRun::playAll(first, last, [&](int level) {
        const std::string line = std::to_string(level) + " " + ask(level) + "\n";
        return write(fileno(file.get()), line.data(), line.size()) == static_cast<ssize_t>(line.size()) ? 0 : 1;
    });
    std::map<int, std::string> lines;
    std::rewind(file.get());
    int level = 0;
    for (char line[1000]; std::fscanf(file.get(), "%d %999[^\n]", &level, line) == 2;) lines[level] = line;
    return lines;
}
}  // namespace

LevelTrials::LevelTrials(const std::string& folder) : folder(folder), levels(folder) {}

void LevelTrials::findDrafts(int first, int last) {
    const auto play = [&](int number) {
        const MovesTable::Games* games = levels.getMoves().find(number);
        const bool isKnown = games && games->checksum == MovesTable::getChecksum(readLevel(levels.make(number)));
        if (isKnown) return std::string("known");
        return MovesTable::writeLine(number, findDraft(number, levels));
    };
    MovesTable table(folder + "/moves.txt");
    for (const auto& [level, line] : askAll(first, last, play)) {
        if (line != "known") table.add(line);
    }
    table.write(folder + "/moves.txt");
}

// Plays new games with each level's limit. In the games from which the limit was computed, it would look better than it
// is.
void LevelTrials::judgeLimits(int first, int last, uint32_t firstSeed) const {
    const auto judge = [&](int number) {
        LevelCfg* level = readLevel(levels.make(number));
        char line[100];
        std::snprintf(line, sizeof(line), "%d moves, %.0f %% won, %.0f %% wanted", level->getMoves(),
                      100 * playShare(level, 2 * kGames + firstSeed, kGames), 100 * MovesTable::getWantedShare(level));
        return std::string(line);
    };
    const std::map<int, std::string> lines = askAll(first, last, judge);
    int hard = 0, near = 0;
    for (const auto& [level, line] : lines) {
        std::printf("%d: %s\n", level, line.c_str());
        int limit = 0, won = 0, wanted = 0;
        std::sscanf(line.c_str(), "%d moves, %d %% won, %d", &limit, &won, &wanted);
        hard += 6 * won < 100;
        near += std::abs(won - wanted) <= 25;
    }
    std::printf("%d levels, %d won less than once in six games, %d near the wanted share\n", static_cast<int>(lines.size()), hard, near);
}

void LevelTrials::run(int first, int last, uint32_t firstSeed) {
    findDrafts(first, last);
    levels = Levels(folder);
    judgeLimits(first, last, firstSeed);
}
