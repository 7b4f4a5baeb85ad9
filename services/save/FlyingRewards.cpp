#include "services/save/FlyingRewards.h"

#include "services/save/rewards/Reward.h"

FlyingRewards::FlyingRewards() = default;
FlyingRewards::~FlyingRewards() = default;

void FlyingRewards::add(Reward* reward) {
    if (reward) rewards.add(reward);
}

void FlyingRewards::arrived(Reward* reward) {
    rewards.remove(reward);
    if (rewards.empty()) showingCopy = false;
}

void FlyingRewards::finish() {
    showingCopy = false;
    rewards.clear();
}
