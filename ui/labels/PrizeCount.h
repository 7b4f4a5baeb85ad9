#pragma once

#include <string>

#include "services/save/rewards/Reward.h"

// How much of a prize, in the same letters in every language, for digits made of pictures: "x3", minutes as "30m" or
// "90m", whole hours as "2h". `Reward::getNumString` follows the language.
std::string getPrizeCount(RewardType type, int count);
