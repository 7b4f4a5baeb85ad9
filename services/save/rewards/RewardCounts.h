#pragma once

#include <map>

namespace lumaro2d {
class LMDictionary;
}
enum RewardType : int;

// The rewards of a bonus: the amount of each type.
using RewardCounts = std::map<RewardType, int>;

// The rewards of each day of a calendar.
using RewardDays = std::map<int, RewardCounts>;

// Skips entries whose key is no reward type or whose count is not above 0. A day is kept even if it has no entry left.
RewardCounts readRewardCounts(const lumaro2d::LMDictionary* dictionary);
RewardDays readRewardDays(const lumaro2d::LMDictionary* dictionary);
lumaro2d::LMDictionary* writeRewardDays(const RewardDays& days);
