#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "services/save/rewards/Reward.h"

// A reward in a configuration file. Also knows the names of reward types, and draws random boosters.
class RewardCfg : public engine::Ref {
public:
    RewardCfg(RewardType type, int count);
    static RewardCfg* create(lumaro2d::LMDictionary* dictionary);      // null gives null
    static RewardCfg* create(RewardType type, int count);

    virtual RewardType getType() { return type; }
    virtual int getCount() { return count; }

    static RewardType parseRewardType(const std::string& name);         // 0 for an unknown name

    // Names for analytics.
    static std::string getRewardName(RewardType type);
    std::string getRewardName();
    static std::string getRewardInfo(RewardType type, int count);

    static RewardType randomBoosterType();
    static RewardType randomPreBoosterType();
    static RewardType randomGameBoosterType();

private:
    RewardType type;
    int count;
};
