#pragma once

#include <vector>

enum RewardType : int;

// Draws random boosters for a bonus. No type repeats before all of them were drawn.
class RewardPool {
public:
    explicit RewardPool(std::vector<RewardType> kinds);

    RewardType drawInRounds();              // after all were drawn, a new round begins
    RewardType drawUniqueFirst();           // after all were drawn, any may repeat

private:
    RewardType take();

    std::vector<RewardType> kinds;
    std::vector<RewardType> left;
};
