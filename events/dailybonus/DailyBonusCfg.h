#pragma once

#include "engine/base/Ref.h"
#include "services/save/rewards/RewardCounts.h"

namespace lumaro2d {
class LMDictionary;
}

// The claims of a month that open a box.
inline constexpr int kMonthlyGift_Day1 = 8;
inline constexpr int kMonthlyGift_Day2 = 15;
inline constexpr int kMonthlyGift_Day3 = 22;
inline constexpr int kMonthlyGift_Day4 = 30;

// What the daily bonus pays, by day.
class DailyBonusCfg : public engine::Ref {
public:
    static DailyBonusCfg* createWithCfg(lumaro2d::LMDictionary* dictionary);        // null for null
    bool initWithCfg(lumaro2d::LMDictionary* dictionary);

    const RewardDays& getNewRewards() const { return newRewards; }          // seven days, some kinds still to be drawn
    const RewardDays& getMonthRewards() const { return monthRewards; }      // the boxes, by the claim of the month
    RewardCounts getMonthRewardsSpecificDay(int day) const;                 // without a head frame that the player has

    // These are never paid.
    const RewardDays& getJewelRewards() const { return jewelRewards; }
    const RewardDays& getLivesRewards() const { return livesRewards; }

private:
    RewardDays jewelRewards;
    RewardDays livesRewards;
    RewardDays newRewards;
    RewardDays monthRewards;
};
