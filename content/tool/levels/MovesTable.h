#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/tool/levels/LevelMaker.h"

class LevelCfg;

namespace content {

// Which draft of each level plays well, how many moves games there needed that a robot played without a limit, and the
// limits that follow from it.
class MovesTable {
public:
    struct Games {
        Draft draft;
        std::string mark;                                       // of the level that was played
        std::vector<int> moves;                                 // the quickest game first
    };

    // Throws std::runtime_error that names a broken line.
    explicit MovesTable(const std::string& file);
    void write(const std::string& file) const;

    const Games* find(int level) const;                         // null: nobody played it
    void add(const std::string& line);
    static std::string writeLine(int level, const Games& games);

    // As many moves as win the share of games that is wanted there. A level that the table lacks keeps its own limit.
    void limit(LevelCfg* level) const;

    static double getWantedShare(const LevelCfg* level);        // of the games that are won
    static double findLimit(const LevelCfg* level, const std::vector<int>& moves);      // however long that is
    static void limit(LevelCfg* level, const std::vector<int>& moves);

    // Another one whenever anything but the limit of the level changes.
    static std::string getMark(LevelCfg* level);

private:
    std::map<int, Games> levels;
};

}  // namespace content
