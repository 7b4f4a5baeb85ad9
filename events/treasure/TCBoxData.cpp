#include "events/treasure/TCBoxData.h"

#include "events/RewardPool.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "services/config/DataConfig.h"
#include "services/save/Reward.h"

using namespace engine;
using namespace lumaro2d;

TCBoxData::TCBoxData(int boxID) : id(boxID) {}
TCBoxData::TCBoxData(TCBoxCfg* cfg) : id(cfg ? cfg->getBoxID() : 1), cfg(cfg) {}
TCBoxData::~TCBoxData() = default;

void TCBoxData::encodeWithCoder(LMCoder* coder) {
    coder->encodeIntForKey(id, kCoderKeyBoxID);
    if (rewards.empty()) return;
    auto* array = LMArray::create();
    for (Reward* reward : rewards) array->add(reward->encodeWithDictionary());
    coder->encodeArrayForKey(array, kCoderKeyRewards);
}

void TCBoxData::initWithCoder(LMCoder* coder) {
    id = coder->decodeIntForKey(kCoderKeyBoxID, 1);
    cfg = nullptr;
    rewards.clear();
    const auto* array = coder->decodeArrayForKey(kCoderKeyRewards);
    if (!array) return;
    for (Ref* element : *array) {
        auto* dictionary = dynamic_cast<LMDictionary*>(element);
        if (!dictionary) continue;
        const auto reward = RefPtr<Reward>::adopt(new Reward());
        reward->initWithDictionary(dictionary);
        rewards.add(reward);
    }
}

int TCBoxData::getSkinID() const {
    const int look = id % 4;
    return look > 0 ? look : 4;
}

TCBoxCfg* TCBoxData::getBoxCfg() {
    if (!cfg) {
        const auto* challenge = DataConfig::shareInstance()->getTreasureChallengeCfg();
        if (challenge) cfg = challenge->getBoxCfg(id);
    }
    return cfg;
}

int TCBoxData::getKeyNum() { return getBoxCfg() ? cfg->getKeyNum() : 0; }
int TCBoxData::getRewardMedal() { return getBoxCfg() ? cfg->getRewardMedal() : 0; }

const Vector<Reward*>& TCBoxData::getRewards() {
    if (rewards.empty()) initRewards();
    return rewards;
}

void TCBoxData::initRewards() {
    if (!getBoxCfg()) return;
    RewardPool unlimited({kRewardUnlimitedPreBooster1, kRewardUnlimitedPreBooster2, kRewardUnlimitedPreBooster3});
    RewardPool boosters({kRewardPreBooster1, kRewardPreBooster2, kRewardPreBooster3});
    rewards.clear();
    for (const Reward* configured : cfg->getRewards()) {
        RewardType type = configured->getID();
        if (type == kRewardRandomUnlimitedPreBooster) type = unlimited.drawInRounds();
        if (type == kRewardRandomPreBooster) type = boosters.drawInRounds();
        rewards.add(Reward::create(type, configured->getNum()));
    }
    dataChanged();
}
