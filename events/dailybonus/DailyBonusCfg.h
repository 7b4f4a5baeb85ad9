#pragma once

#include "engine/base/Ref.h"
#include "services/save/rewards/RewardCounts.h"

namespace lumaro2d {
class LMDictionary;
}

// The numbers of the claims in a month that open a box.
inline constexpr int kMonthlyGift_Day1 = 8;
inline constexpr int kMonthlyGift_Day2 = 15;
inline constexpr int kMonthlyGift_Day3 = 22;
inline constexpr int kMonthlyGift_Day4 = 30;

// What the daily bonus pays, by day.
class DailyBonusCfg : public engine::Ref {
public:
    static DailyBonusCfg* createWithCfg(lumaro2d::LMDictionary* dictionary);        // null without a dictionary
    bool initWithCfg(lumaro2d::LMDictionary* dictionary);

    const RewardDays& getNewRewards() const { return newRewards; }          // seven days; random kinds are drawn later
    const RewardDays& getMonthRewards() const { return monthRewards; }      // the boxes, by the number of the claim
    RewardCounts getMonthRewardsSpecificDay(int day) const;                 // leaves out a head frame already owned

    // These are never paid.
    const RewardDays& getJewelRewards() const { return jewelRewards; }
    const RewardDays& getLivesRewards() const { return livesRewards; }

private:
    RewardDays jewelRewards;
    RewardDays livesRewards;
    RewardDays newRewards;
    RewardDays monthRewards;
};
