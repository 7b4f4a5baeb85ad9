#pragma once

#include <vector>

enum RewardType : int;

// Draws boosters for the random places of a bonus, so that none comes again before all of its kind have come.
class RewardPool {
public:
    explicit RewardPool(std::vector<RewardType> kinds);

    RewardType drawInRounds();              // and then they start again
    RewardType drawOnce();                  // and then any may come

private:
    RewardType take();

    std::vector<RewardType> kinds;
    std::vector<RewardType> left;
};
