#include "content/tool/levels/MovesTable.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <numeric>
#include <sstream>
#include <stdexcept>

#include "framework/json/LMJsonWriter.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "level/model/config/LevelCfg.h"

namespace content {

MovesTable::MovesTable(const std::string& file) {
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) add(line);
}

void MovesTable::write(const std::string& file) const {
    std::ofstream text(file);
    for (const auto& [level, games] : levels) text << writeLine(level, games) << "\n";
    if (!text.flush()) throw std::runtime_error("can't write " + file);
}

const MovesTable::Games* MovesTable::find(int level) const {
    const auto found = levels.find(level);
    return found == levels.end() ? nullptr : &found->second;
}

void MovesTable::add(const std::string& line) {
    std::istringstream words(line);
    int level = 0;
    Games games;
    words >> level >> games.draft.board >> games.draft.size >> games.checksum;
    for (int needed; words >> needed;) games.moves.push_back(needed);
    if (!words.eof() || games.moves.empty()) throw std::runtime_error("no line of the table of moves: " + line);
    std::sort(games.moves.begin(), games.moves.end());
    levels[level] = games;
}

std::string MovesTable::writeLine(int level, const Games& games) {
    std::ostringstream line;
    line << level << " " << games.draft.board << " " << games.draft.size << " " << games.checksum;
    for (const int needed : games.moves) line << " " << needed;
    return line.str();
}

// The first twenty levels should always be won. Later ones get harder from level to level up to a hard one, whose
// number ends in 0 or 6, and after it start easy again.
double MovesTable::getWantedShare(const LevelCfg* level) {
    static constexpr double kWave[] = {0.38, 0.9, 0.8, 0.7, 0.65, 0.6, 0.38, 0.9, 0.75, 0.65};
    const int number = level->getLevelID();
    if (number <= 20) return 1;
    if (LevelMaker::getNewIngredient(number)) return 0.9;
    return level->getLevelDifficulty() == kLevelHell ? 0.27 : kWave[number % 10];
}

// The moves of the slowest game that should still be won, averaged with a few games beside it in the list, since a
// single game depends on luck.
double MovesTable::findLimit(const LevelCfg* level, const std::vector<int>& moves) {
    const int count = static_cast<int>(moves.size());
    const int last = std::max(static_cast<int>(std::ceil(getWantedShare(level) * count)), 1) - 1;
    const int near = std::min({3, last, count - 1 - last});
    const auto first = moves.begin() + last;
    return std::accumulate(first - near, first + near + 1, 0.0) / (2 * near + 1);
}

void MovesTable::setLimit(LevelCfg* level, const std::vector<int>& moves) {
    const auto limit = static_cast<int>(std::lround(findLimit(level, moves)));
    level->setMoves(std::clamp(limit, LevelMaker::getFewestMoves(level->getLevelID()), LevelMaker::kMaxMoves));
}

void MovesTable::setLimit(LevelCfg* level) const {
    if (const Games* games = find(level->getLevelID())) setLimit(level, games->moves);
}

std::string MovesTable::getChecksum(LevelCfg* level) {
    lumaro2d::LMDictionary* all = level->createCfgDic();
    all->set(lumaro2d::LMNumber::create(0), LevelCfg::kCfgKeyLevelLimit);
    uint32_t checksum = 2166136261u;
    for (const char letter : lumaro2d::LMJsonWriter::writeJson(all)->getString()) {
        checksum = (checksum ^ static_cast<unsigned char>(letter)) * 16777619u;
    }
    char hexadecimal[9];
    std::snprintf(hexadecimal, sizeof(hexadecimal), "%08x", checksum);
    return hexadecimal;
}

}  // namespace content
