#include "services/save/rewards/RewardPool.h"

#include <utility>

#include "framework/values/LMRandom.h"
#include "services/save/rewards/Reward.h"

using namespace lumaro2d;

RewardPool::RewardPool(std::vector<RewardType> kinds) : kinds(std::move(kinds)), left(this->kinds) {}

RewardType RewardPool::take() {
    const int index = LMRandom::randomInt(int(left.size()) - 1);
    const RewardType drawn = left[index];
    left.erase(left.begin() + index);
    return drawn;
}

RewardType RewardPool::drawInRounds() {
    if (left.empty()) left = kinds;
    return take();
}

RewardType RewardPool::drawUniqueFirst() {
    return left.empty() ? kinds[LMRandom::randomInt(int(kinds.size()) - 1)] : take();
}
