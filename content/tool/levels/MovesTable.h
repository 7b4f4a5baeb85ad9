#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/tool/levels/LevelMaker.h"

class LevelCfg;

namespace content {

// The table levels/moves.txt: which draft of each level plays well, and how many moves a robot needed for it in games
// without a limit. The level's limit of moves follows from these games.
class MovesTable {
public:
    struct Games {
        Draft draft;
        std::string checksum;                                   // of the level that was played, see `getChecksum`
        std::vector<int> moves;                                 // the quickest game first
    };

    // Throws std::runtime_error that names a broken line.
    explicit MovesTable(const std::string& file);
    void write(const std::string& file) const;

    const Games* find(int level) const;                         // null for a level that the table lacks
    void add(const std::string& line);
    static std::string writeLine(int level, const Games& games);

    // Gives a level as many moves as win the wanted share of games. A level that the table lacks keeps its own limit.
    void setLimit(LevelCfg* level) const;

    static double getWantedShare(const LevelCfg* level);        // share of the games that should be won
    static double findLimit(const LevelCfg* level, const std::vector<int>& moves);      // not yet clamped
    static void setLimit(LevelCfg* level, const std::vector<int>& moves);

    // A checksum of everything in a level but its limit.
    static std::string getChecksum(LevelCfg* level);

private:
    std::map<int, Games> levels;
};

}  // namespace content
