#pragma once

#include <cstdint>
#include <string>

#include "content/tool/levels/Levels.h"

// Looks for a draft of each level that plays well, counts the moves that games on it need, and says how the limits do that
// follow from them.
class LevelTrials {
public:
    // The folder is `content/levels`, where the table of moves is written. Throws std::runtime_error when it is broken.
    explicit LevelTrials(const std::string& folder);

    // The seed is that of the first new game of each level, played to see how its limit does.
    void run(int first, int last, uint32_t firstSeed);

private:
    void findDrafts(int first, int last);                   // of levels that were changed since they were played
    void judgeLimits(int first, int last, uint32_t firstSeed) const;

    std::string folder;
    content::Levels levels;
};
