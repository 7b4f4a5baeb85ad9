#pragma once

#include <map>
#include <string>
#include <vector>

class LevelCfg;

namespace content {

// How many moves games of each level needed that a robot played without a limit, and the limits that follow from it.
class MovesTable {
public:
    // Throws std::runtime_error that names a broken line.
    explicit MovesTable(const std::string& file);

    // As many moves as win the share of games that is wanted there. A level that the table lacks keeps its own limit.
    void limit(LevelCfg* level) const;

    static double getWantedShare(const LevelCfg* level);        // of the games that are won

private:
    std::map<int, std::vector<int>> games;                      // by level; the quickest first
};

}  // namespace content
