#include "content/tool/levels/MovesTable.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "content/tool/levels/LevelMaker.h"
#include "level/model/config/LevelCfg.h"

namespace content {

MovesTable::MovesTable(const std::string& file) {
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream numbers(line);
        int level = 0;
        numbers >> level;
        std::vector<int> moves;
        for (int needed; numbers >> needed;) moves.push_back(needed);
        if (!numbers.eof() || moves.empty()) throw std::runtime_error(file + " can't be read: " + line);
        std::sort(moves.begin(), moves.end());
        games[level] = moves;
    }
}

// Players learn undisturbed. Then it gets harder from level to level, up to a hard one, and begins anew after it.
double MovesTable::getWantedShare(const LevelCfg* level) {
    static constexpr double kWave[] = {0.34, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4, 0.85, 0.7, 0.55};
    const int number = level->getLevelID();
    if (number <= 20) return 1;
    if (LevelMaker::getNews(number)) return 0.9;
    return level->getLevelDifficulty() == kLevelHell ? 0.25 : kWave[number % 10];
}

void MovesTable::limit(LevelCfg* level) const {
    const auto found = games.find(level->getLevelID());
    if (found == games.end()) return;
    const std::vector<int>& moves = found->second;
    const auto won = static_cast<size_t>(std::ceil(getWantedShare(level) * static_cast<double>(moves.size())));
    level->setMoves(std::clamp(moves[won - 1], LevelMaker::kFewestMoves, LevelMaker::kMostMoves));
}

}  // namespace content
