#include "content/tool/packs/Prizes.h"

#include <map>
#include <sstream>
#include <stdexcept>

#include "content/tool/packs/Records.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardCfg.h"

using namespace lumaro2d;

namespace content {

static RewardType findType(const std::string& name) {
    static const std::map<std::string, RewardType> kOthers = {
        {"Coins", kRewardCoins}, {"Battery", kRewardScrewBattery}, {"UnlimitedBattery", kRewardUnlimitedScrewBattery},
        {"RandomUnlimitedBooster", kRewardRandomUnlimitedPreBooster}, {"HeadFrame_101", kRewardHeadFrame101},
        {"ScrewBooster_1", kRewardScrewBooster1}, {"ScrewBooster_2", kRewardScrewBooster2},
        {"ScrewBooster_3", kRewardScrewBooster3}, {"ScrewBooster_4", kRewardScrewBooster4},
    };
    const auto found = kOthers.find(name);
    const RewardType type = found == kOthers.end() ? RewardCfg::parseRewardType(name) : found->second;
    if (type == kRewardNone) throw std::runtime_error("unknown prize: " + name);
    return type;
}

std::vector<Prize> readPrizes(const std::string& text) {
    std::vector<Prize> prizes;
    std::istringstream words(text);
    std::string name, plus;
    for (int count; words >> name >> count; words >> plus) prizes.push_back({findType(name), count});
    if (prizes.empty()) throw std::runtime_error("no prizes: \"" + text + "\"");
    return prizes;
}

LMDictionary* createPrizeCounts(const std::string& text) {
    auto* counts = LMDictionary::create();
    for (const Prize& prize : readPrizes(text)) counts->set(LMNumber::create(prize.count), std::to_string(prize.type));
    return counts;
}

LMArray* createPrizeList(const std::string& text) {
    auto* list = LMArray::create();
    for (const Prize& prize : readPrizes(text)) list->add(createRecord({{"ID", prize.type}, {"Num", prize.count}}));
    return list;
}

}  // namespace content
