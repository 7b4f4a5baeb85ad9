#include "events/dailybonus/DailyBonusCfg.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

DailyBonusCfg* DailyBonusCfg::createWithCfg(LMDictionary* dictionary) {
    auto* cfg = new DailyBonusCfg();
    return finishCreate(cfg, cfg->initWithCfg(dictionary));
}

bool DailyBonusCfg::initWithCfg(LMDictionary* dictionary) {
    if (!dictionary) return false;
    jewelRewards = readRewardDays(dictionary->tryToGetDictionaryValue("1"));
    livesRewards = readRewardDays(dictionary->tryToGetDictionaryValue("2"));
    newRewards = readRewardDays(dictionary->tryToGetDictionaryValue("3"));
    monthRewards = readRewardDays(dictionary->tryToGetDictionaryValue("4"));
    return true;
}

RewardCounts DailyBonusCfg::getMonthRewardsSpecificDay(int day) const {
    const auto found = monthRewards.find(day);
    if (found == monthRewards.end()) return {};
    RewardCounts rewards = found->second;
    const auto* profile = DataManager::currentUser()->getProfileData();
    if (day == kMonthlyGift_Day4 && profile->isHeadFrameUnlocked(kRewardHeadFrame101)) {
        rewards.erase(kRewardHeadFrame101);
    }
    return rewards;
}
