#include "ui/labels/PrizeCount.h"

static bool isCountedInMinutes(RewardType type) {
    return (type >= kRewardUnlimitedLives && type <= kRewardRandomUnlimitedPreBooster) ||
           type == kRewardUnlimitedScrewBattery;
}

std::string getPrizeCount(RewardType type, int count) {
    if (!isCountedInMinutes(type)) return "x" + std::to_string(count);
    if (count >= 60 && count % 60 == 0) return std::to_string(count / 60) + "h";
    return std::to_string(count) + "m";
}
