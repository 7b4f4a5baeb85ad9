#pragma once

#include <map>

namespace lumaro2d {
class LMDictionary;
}
enum RewardType : int;

// What a bonus pays: how much of each kind, in the order of the kinds' numbers.
using RewardCounts = std::map<RewardType, int>;

// What each day of a calendar pays.
using RewardDays = std::map<int, RewardCounts>;

// Entries whose key is no kind, or whose count is not above 0, are dropped. A day is kept even if none is left.
RewardCounts readRewardCounts(const lumaro2d::LMDictionary* dictionary);
RewardDays readRewardDays(const lumaro2d::LMDictionary* dictionary);
lumaro2d::LMDictionary* writeRewardDays(const RewardDays& days);
