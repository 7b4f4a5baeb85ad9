#pragma once

#include <map>

#include "engine/base/Ref.h"
#include "services/save/rewards/RewardCounts.h"

namespace lumaro2d {
class LMArray;
}

// What the sectors of the prize wheel pay, and the big bonus for five spins on one day.
class RouletteBonusCfg : public engine::Ref {
public:
    static RouletteBonusCfg* createWithCfg(lumaro2d::LMArray* array);       // null without an array
    bool initWithCfg(lumaro2d::LMArray* array);

    // Sectors count from 1. The first pays one of its rewards, the others pay all.
    RewardCounts getRouletteBonusReward(int sector) const;
    const std::map<int, RewardCounts>& getAllRouletteBonusRewards() const { return bonusRewards; }
    int getRouletteBonusWeight(int index) const;            // `index` counts from 0; the draw ignores the weights
    RewardCounts getBigRouletteBonusReward() const { return bigBonusRewards; }

private:
    std::map<int, RewardCounts> bonusRewards;
    std::map<int, int> bonusWeights;
    RewardCounts bigBonusRewards;
};
