#include "services/save/rewards/RewardLists.h"

#include "engine/base/RefPtr.h"
#include "framework/values/LMEachDictionary.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardPool.h"

using namespace engine;
using namespace lumaro2d;

// Calls `read` with every dictionary of the array and returns the results.
template <class Read>
static Vector<Reward*> readRewards(const LMArray* array, Read read) {
    Vector<Reward*> rewards;
    eachDictionary(array, [&](LMDictionary* dictionary) { rewards.add(read(dictionary)); });
    return rewards;
}

Vector<Reward*> readConfiguredRewards(const LMArray* entries) {
    return readRewards(entries, [](const LMDictionary* entry) {
        return Reward::create(RewardType(entry->tryToGetIntValue("ID")), entry->tryToGetIntValue("Num"));
    });
}

Vector<Reward*> drawRewards(const Vector<Reward*>& configured) {
    RewardPool boosters({kRewardPreBooster1, kRewardPreBooster2, kRewardPreBooster3});
    RewardPool unlimited({kRewardUnlimitedPreBooster1, kRewardUnlimitedPreBooster2, kRewardUnlimitedPreBooster3});
    Vector<Reward*> drawn;
    for (const Reward* reward : configured) {
        RewardType type = reward->getID();
        if (type == kRewardRandomPreBooster) type = boosters.drawInRounds();
        if (type == kRewardRandomUnlimitedPreBooster) type = unlimited.drawInRounds();
        drawn.add(Reward::create(type, reward->getNum()));
    }
    return drawn;
}

LMArray* saveRewards(const Vector<Reward*>& rewards) {
    auto* saved = LMArray::create();
    for (Reward* reward : rewards) saved->add(reward->encodeWithDictionary());
    return saved;
}

Vector<Reward*> loadRewards(const LMArray* saved) {
    return readRewards(saved, [](LMDictionary* dictionary) {
        auto* reward = Reward::create(kRewardNone, 0);
        reward->initWithDictionary(dictionary);
        return reward;
    });
}
