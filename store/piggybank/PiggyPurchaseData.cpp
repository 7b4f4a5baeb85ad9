#include "store/piggybank/PiggyPurchaseData.h"

#include "services/save/rewards/Reward.h"
#include "store/piggybank/PiggyBankConfig.h"

using namespace engine;

PiggyPurchaseData::PiggyPurchaseData(PiggyBankItemConfig* stage, int jewels)
    : item(stage), reward(Reward::create(kRewardJewels, jewels)) {}

PiggyPurchaseData::~PiggyPurchaseData() = default;

PiggyBankItemConfig* PiggyPurchaseData::getPiggyItem() const { return item; }
int PiggyPurchaseData::getPiggyStage() const { return item ? item->getID() : 1; }
Reward* PiggyPurchaseData::getReward() const { return reward; }
int PiggyPurchaseData::getRewardJewels() const { return reward->getNum(); }
bool PiggyPurchaseData::isFull() const { return item && getRewardJewels() >= item->getMaxJewelNum(); }
