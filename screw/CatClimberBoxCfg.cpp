#include "screw/CatClimberBoxCfg.h"

#include <string>

#include "framework/values/LMEachDictionary.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kMaxRewards = 3;

static Vector<Reward*> readBox(const LMDictionary* box) {
    Vector<Reward*> rewards;
    for (int i = 1; i <= kMaxRewards; ++i) {
        const std::string number = std::to_string(i);
        const int type = box->tryToGetIntValue("RewardID" + number);
        if (type != 0) rewards.add(Reward::create(RewardType(type), box->tryToGetIntValue("RewardNum" + number)));
    }
    return rewards;
}

CatClimberBoxCfg::CatClimberBoxCfg(LMArray* array) {
    eachDictionary(array, [this](const LMDictionary* box) {
        auto rewards = readBox(box);
        if (!rewards.empty()) boxes.emplace(box->tryToGetIntValue("Level"), std::move(rewards));
    });
}

CatClimberBoxCfg::~CatClimberBoxCfg() = default;

Vector<Reward*> CatClimberBoxCfg::getRewards(int level) const {
    const auto found = boxes.find(level);
    return found == boxes.end() ? Vector<Reward*>() : found->second;
}
