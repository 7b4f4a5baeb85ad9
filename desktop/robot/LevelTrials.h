#pragma once

#include <cstdint>
#include <string>

#include "content/tool/levels/Levels.h"

// Finds for each level a draft (a variant that `LevelMaker` can make) that plays well, counts the moves that the
// robot's games on it need, and tries out the limits of moves that follow from them.
class LevelTrials {
public:
    // The folder is `content/levels`, where the table of moves is written. Throws std::runtime_error when it is broken.
    explicit LevelTrials(const std::string& folder);

    // Finds drafts for changed levels, then tries all limits in new games. The seed decides which games these are.
    void run(int first, int last, uint32_t firstSeed);

private:
    void findDrafts(int first, int last);                   // only for levels that were changed since the last time
    void judgeLimits(int first, int last, uint32_t firstSeed) const;        // prints how often each level is won

    std::string folder;
    content::Levels levels;
};
