#include "services/save/rewards/RewardCounts.h"

#include <string>

#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
#include "services/save/rewards/Reward.h"

using namespace lumaro2d;

RewardCounts readRewardCounts(const LMDictionary* dictionary) {
    RewardCounts counts;
    if (!dictionary) return counts;
    for (const auto& entry : *dictionary) {
        const int type = LMString::intValue(entry.first);
        const int count = dictionary->tryToGetIntValue(entry.first);
        if (type > 0 && count > 0) counts.emplace(RewardType(type), count);
    }
    return counts;
}

RewardDays readRewardDays(const LMDictionary* dictionary) {
    RewardDays days;
    if (!dictionary) return days;
    for (const auto& [day, value] : *dictionary) {
        if (const auto* counts = dynamic_cast<LMDictionary*>(value)) {
            days.emplace(LMString::intValue(day), readRewardCounts(counts));
        }
    }
    return days;
}

LMDictionary* writeRewardDays(const RewardDays& days) {
    auto* dictionary = LMDictionary::create();
    for (const auto& [day, counts] : days) {
        auto* entry = LMDictionary::create();
        for (const auto& [type, count] : counts) entry->set(LMNumber::create(count), std::to_string(type));
        dictionary->set(entry, std::to_string(day));
    }
    return dictionary;
}
