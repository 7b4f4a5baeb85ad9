// The bonus boxes of a room, which open one after another when enough slots are bought.

#include <algorithm>

#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/analytics/TATypes.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardCfg.h"

using namespace engine;

bool RoomData::isRewardClaimed(int threshold) const {
    return std::find(claimedBonuses.begin(), claimedBonuses.end(), threshold) != claimedBonuses.end();
}

int RoomData::getCurrentBonusSlot() {
    const int all = getRoomCfg() ? cfg->getSlotCfgs().size() : 0;
    for (int threshold = 1; threshold <= all; ++threshold) {
        if (cfg->getAllRewards().count(threshold) > 0 && !isRewardClaimed(threshold)) return threshold;
    }
    return all;
}

bool RoomData::currentBonusSlotCanClaim() {
    const int threshold = getCurrentBonusSlot();
    return getCurrentBuyedSlot(false) >= threshold && !isRewardClaimed(threshold) && getRoomCfg()
        && cfg->getAllRewards().count(threshold) > 0;
}

void RoomData::claimCurrentBonus() {
    if (!currentBonusSlotCanClaim()) return;
    const int threshold = getCurrentBonusSlot();
    claimedBonuses.push_back(threshold);

    auto* user = DataManager::currentUser();
    for (RewardCfg* reward : cfg->getAllRewards().at(threshold)) user->addBonus(Reward::create(reward), kTABonusRoom);
    user->getStoryData()->roomChanged(id);
    DataManager::saveTogether();
}
