#include "events/roulette/RouletteBonusCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kWeight = "Weight";        // a key among a sector's reward types

RouletteBonusCfg* RouletteBonusCfg::createWithCfg(LMArray* array) {
    auto* cfg = new RouletteBonusCfg();
    return finishCreate(cfg, cfg->initWithCfg(array));
}

// The last entry is the big bonus, all before it are sectors.
bool RouletteBonusCfg::initWithCfg(LMArray* array) {
    if (!array) return false;
    const int last = int(array->count()) - 1;
    for (int i = 0; i < last; ++i) {
        const auto* sector = array->tryToGetDictionaryValue(i);
        if (!sector) continue;
        bonusRewards[i + 1] = readRewardCounts(sector);
        if (sector->contains(kWeight)) bonusWeights[i] = sector->tryToGetIntValue(kWeight);
    }
    bigBonusRewards = readRewardCounts(array->tryToGetDictionaryValue(last));
    return true;
}

RewardCounts RouletteBonusCfg::getRouletteBonusReward(int sector) const {
    const auto found = bonusRewards.find(sector);
    return found == bonusRewards.end() ? RewardCounts() : found->second;
}

int RouletteBonusCfg::getRouletteBonusWeight(int index) const {
    const auto found = bonusWeights.find(index);
    return found == bonusWeights.end() ? 0 : found->second;
}
