#include "ui/topbar/HeldReward.h"

#include <utility>

#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/topbar/MainLivesItem.h"
#include "ui/topbar/MainScrewBatteryItem.h"

using namespace engine;

namespace {
// Calls the function with two arguments: the record to which the reward belongs, and the function that updates the
// counters of this record. Does nothing for rewards without a counter.
template <class Function>
void withCounter(RewardType type, Function function) {
    UserData* user = DataManager::currentUser();
    switch (type) {
        case kRewardCoins: return function(user->getCoinData(), MainCoinItem::notifyCoinChanged);
        case kRewardJewels: return function(user->getJewelData(), MainJewelItem::notifyJewelsChanged);
        case kRewardLife:
        case kRewardUnlimitedLives: return function(user->getLivesData(), MainLivesItem::notifyLivesChanged);
        case kRewardScrewBattery:
        case kRewardUnlimitedScrewBattery:
            return function(user->getScrewBatteryData(), MainScrewBatteryItem::notifyScrewBatteryChanged);
        default: return;
    }
}
}  // namespace

HeldReward* HeldReward::create(Reward* reward) { return finishCreate(new HeldReward(reward), true); }

HeldReward* HeldReward::create(RewardType type, int count) { return create(Reward::create(type, count)); }

HeldReward::HeldReward(Reward* reward) : reward(reward) {
    withCounter(reward->getID(), [=](auto* record, auto*) {
        record->changeToDisplayTemp();
        record->addDisplayRewardTemp(reward);
    });
}

HeldReward::~HeldReward() { arrive(); }

void HeldReward::arrive() {
    const RefPtr<Reward> arrived = std::exchange(reward, nullptr);
    if (!arrived) return;
    withCounter(arrived->getID(), [&](auto* record, auto* notify) {
        record->finishDisplayRewardTemp(arrived);
        notify();
    });
}
