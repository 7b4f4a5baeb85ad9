#include "rooms/config/RoomCfg.h"

#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMString.h"
#include "rooms/config/RoomRecords.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/story/ScenarioCfg.h"
#include "services/save/rewards/RewardCfg.h"

using namespace engine;
using namespace lumaro2d;

static ScenarioID readScenario(const LMDictionary* from, const char* key) {
    return ScenarioID(LMDictionary::tryToGetIntValue(from, key));
}

static Vector<RewardCfg*> readRewards(const LMArray* entries) {
    Vector<RewardCfg*> rewards;
    eachDictionary(entries, [&](const LMDictionary* entry) {
        rewards.add(RewardCfg::create(RewardType(entry->tryToGetIntValue("ID")), entry->tryToGetIntValue("Num")));
    });
    return rewards;
}

static LMArray* writeRewards(const Vector<RewardCfg*>& rewards) {
    auto* entries = LMArray::create();
    for (RewardCfg* reward : rewards) {
        auto* entry = LMDictionary::create();
        writeNumber(entry, "ID", reward->getType());
        writeNumber(entry, "Num", reward->getCount());
        entries->add(entry);
    }
    return entries;
}

RoomCfg::RoomCfg(int roomID, LMDictionary* dictionary)
    : id(roomID), buildingID(LMDictionary::tryToGetIntValue(dictionary, "buildingID")),
      openScenario(readScenario(dictionary, "Sid1")), midScenario(readScenario(dictionary, "Sid2")),
      endScenario(readScenario(dictionary, "Sid3")), scenario33(readScenario(dictionary, "Sid33")),
      scenario66(readScenario(dictionary, "Sid66")) {
    if (const auto* list = LMDictionary::tryToGetArrayValue(dictionary, "Slots")) {
        for (Ref* element : *list) addRoomRecord(element, slots);
    }
    if (const auto* boxes = LMDictionary::tryToGetDictionaryValue(dictionary, "Rewards")) {
        for (const auto& [threshold, value] : *boxes) {
            const auto* entries = dynamic_cast<LMArray*>(value);
            if (entries && !entries->empty()) rewards.emplace(LMString::intValue(threshold), readRewards(entries));
        }
    }
}

RoomCfg::~RoomCfg() = default;

LMDictionary* RoomCfg::getCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, "buildingID", buildingID);
    writeNumber(dictionary, "Sid1", openScenario);
    writeNumber(dictionary, "Sid2", midScenario);
    writeNumber(dictionary, "Sid3", endScenario);
    writeNumber(dictionary, "Sid33", scenario33);
    writeNumber(dictionary, "Sid66", scenario66);
    if (!slots.empty()) {
        auto* list = LMArray::create();
        for (const auto& entry : slots) list->add(entry.second->getCfgDic());
        dictionary->set(list, "Slots");
    }
    if (!rewards.empty()) {
        auto* boxes = LMDictionary::create();
        for (const auto& [threshold, entries] : rewards) {
            boxes->set(writeRewards(entries), std::to_string(threshold));
        }
        dictionary->set(boxes, "Rewards");
    }
    return dictionary;
}

int RoomCfg::getNoConstantSlotCount() const {
    return slots.size() - (slots.contains(SlotCfg::kConstantSlotID) ? 1 : 0);
}

int RoomCfg::getSmallRewardSlot() const {
    const int all = getNoConstantSlotCount();
    if (rewards.size() < 2) return all;
    for (const auto& entry : rewards) {
        if (entry.first != all) return entry.first;
    }
    return all;
}

int RoomCfg::getBigRewardSlot() const { return rewards.empty() ? 0 : rewards.rbegin()->first; }
