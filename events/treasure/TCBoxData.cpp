#include "events/treasure/TCBoxData.h"

#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/archive/LMCoder.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardLists.h"

using namespace engine;
using namespace lumaro2d;

TCBoxData::TCBoxData(int boxID) : id(boxID) {}
TCBoxData::TCBoxData(TCBoxCfg* cfg) : id(cfg ? cfg->getBoxID() : 1), cfg(cfg) {}
TCBoxData::~TCBoxData() = default;

void TCBoxData::encodeWithCoder(LMCoder* coder) {
    coder->encodeIntForKey(id, kCoderKeyBoxID);
    if (!rewards.empty()) coder->encodeArrayForKey(saveRewards(rewards), kCoderKeyRewards);
}

void TCBoxData::initWithCoder(LMCoder* coder) {
    id = coder->decodeIntForKey(kCoderKeyBoxID, 1);
    cfg = nullptr;
    rewards = loadRewards(coder->decodeArrayForKey(kCoderKeyRewards));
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
    if (rewards.empty()) {
        initRewards();
        DataManager::currentUser()->getTreasureChallenge()->save(true);     // a restart must not draw other rewards
    }
    return rewards;
}

void TCBoxData::initRewards() {
    if (!getBoxCfg()) return;
    rewards = drawRewards(cfg->getRewards());
    dataChanged();
}
