#pragma once

#include <string>

#include "services/save/rewards/Reward.h"

// The amount of a prize for labels made of pictures, the same in every language: "x3", minutes as "30m" or "90m", whole
// hours as "2h". `Reward::getNumString` follows the language.
std::string getPrizeCount(RewardType type, int count);
