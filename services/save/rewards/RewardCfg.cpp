#include "services/save/rewards/RewardCfg.h"

#include <map>

#include "engine/base/RefPtr.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMRandom.h"

using namespace engine;
using namespace lumaro2d;

RewardCfg::RewardCfg(RewardType type, int count) : type(type), count(count) {}

RewardCfg* RewardCfg::create(LMDictionary* dictionary) {
    if (!dictionary) return nullptr;
    return create(RewardType(dictionary->tryToGetIntValue("Type")), dictionary->tryToGetIntValue("Count"));
}

RewardCfg* RewardCfg::create(RewardType type, int count) { return finishCreate(new RewardCfg(type, count), true); }

RewardType RewardCfg::parseRewardType(const std::string& name) {
    static const std::map<std::string, RewardType> kTypes = {
        {"Jewels", kRewardJewels},
        {"Life", kRewardLife},
        {"UnlimitedLives", kRewardUnlimitedLives},
        {"Booster_1", kRewardPreBooster1},
        {"Booster_2", kRewardPreBooster2},
        {"Booster_3", kRewardPreBooster3},
        {"Booster_4", kRewardGameBooster1},
        {"Booster_5", kRewardGameBooster2},
        {"Booster_6", kRewardGameBooster3},
        {"UnlimitedBooster_1", kRewardUnlimitedPreBooster1},
        {"UnlimitedBooster_2", kRewardUnlimitedPreBooster2},
        {"UnlimitedBooster_3", kRewardUnlimitedPreBooster3},
        {"RandomBooster", kRewardRandomBooster},
        {"RandomPreBooster", kRewardRandomPreBooster},
        {"RandomGameBooster", kRewardRandomGameBooster},
    };
    const auto found = kTypes.find(name);
    return found == kTypes.end() ? kRewardNone : found->second;
}

std::string RewardCfg::getRewardName(RewardType type) {
    static const std::map<RewardType, const char*> kNames = {
        {kRewardLife, "生命"},
        {kRewardJewels, "钻石"},
        {kRewardPreBooster1, "局外道具-炸弹"},
        {kRewardPreBooster2, "局外道具-彩色特效"},
        {kRewardPreBooster3, "局外道具-双倍导弹"},
        {kRewardGameBooster1, "局内道具-飞镖"},
        {kRewardGameBooster2, "局内道具-十字锤"},
        {kRewardUnlimitedLives, "无限生命"},
        {kRewardUnlimitedPreBooster1, "限时免费局外道具1"},
        {kRewardUnlimitedPreBooster2, "限时免费局外道具2"},
        {kRewardUnlimitedPreBooster3, "限时免费局外道具3"},
        {kRewardRandomBooster, "随机道具"},
        {kRewardRandomPreBooster, "随机局外道具"},
        {kRewardRandomGameBooster, "随机局内道具"},
    };
    const auto found = kNames.find(type);
    return found == kNames.end() ? "未知奖励" : found->second;
}

std::string RewardCfg::getRewardName() { return getRewardName(type); }

std::string RewardCfg::getRewardInfo(RewardType type, int count) {
    const std::string name = getRewardName(type);
    if (!Reward(type, count).isUnlimited()) return name + "x" + std::to_string(count);
    if (count > 59) return name + "_" + std::to_string(count / 60) + "小时";
    return name + "_" + std::to_string(count) + "分钟";
}

RewardType RewardCfg::randomBoosterType() {
    const bool inLevel = LMRandom::randomIntBetween(1, 100) > 79;
    return inLevel ? randomGameBoosterType() : randomPreBoosterType();
}

RewardType RewardCfg::randomPreBoosterType() {
    return RewardType(LMRandom::randomIntBetween(kRewardPreBooster1, kRewardPreBooster3));
}

RewardType RewardCfg::randomGameBoosterType() {
    return RewardType(LMRandom::randomIntBetween(kRewardGameBooster1, kRewardGameBooster3));
}
