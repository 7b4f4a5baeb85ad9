#pragma once

#include <vector>

enum RewardType : int;

// Draws boosters for the random places of a bonus, so that none comes again before all of its kind have come.
class RewardPool {
public:
    explicit RewardPool(std::vector<RewardType> kinds);

    RewardType drawInRounds();              // after all have come, a new round begins
    RewardType drawOnce();                  // after all have come, any may come again

private:
    RewardType take();

    std::vector<RewardType> kinds;
    std::vector<RewardType> left;
};
