#include "rooms/progress/RoomData.h"

#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMNumber.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/RoomRecords.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/SlotData.h"
#include "services/config/DataConfig.h"

using namespace engine;
using namespace lumaro2d;

RoomData::RoomData(RoomCfg* cfg) : buildingType(kStoryBuildingNone), id(cfg ? cfg->getID() : 0), cfg(cfg) {
    initWithCfg();
}

RoomData::RoomData(LMDictionary* dictionary)
    : buildingType(kStoryBuildingNone), id(LMDictionary::tryToGetIntValue(dictionary, kCoderKeyRoomID)) {
    initWithCfg();
    initWithDictionary(dictionary);
}

RoomData::~RoomData() = default;

void RoomData::initWithCfg() {
    if (!getRoomCfg()) return;
    buildingID = cfg->getBuildingId();
    const auto* building = DataConfig::shareInstance()->getBuildingCfg(buildingID);
    if (building) buildingType = building->getType();
    for (const auto& [slotID, slot] : cfg->getSlotCfgs()) {
        slots.set(slotID, RefPtr<SlotData>::adopt(new SlotData(slot, id)));
    }
    unlocked = buildingType == kStoryBuildingMain && buildingID == 1 && id == 1;        // where the story begins
}

LMDictionary* RoomData::encodeWithDictionary() {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, kCoderKeyRoomID, id);
    if (unlocked) writeNumber(dictionary, kCoderKeyUnlock, 1);

    auto* bought = LMArray::create();
    for (const auto& [slotID, slot] : slots) {
        if (slot->isActive() && !slot->isConstantSlot()) bought->add(slot->encodeWithDictionary());
    }
    for (const auto& entry : slotsWithoutCfg) bought->add(entry.second);
    if (!bought->empty()) dictionary->set(bought, kCoderKeySlots);

    auto* claimed = LMArray::create();
    for (int threshold : claimedBonuses) claimed->add(LMNumber::create(threshold));
    if (!claimed->empty()) dictionary->set(claimed, kCoderKeyClaimed);
    return dictionary;
}

void RoomData::initWithDictionary(LMDictionary* dictionary) {
    if (!dictionary) return;
    unlocked = dictionary->tryToGetBoolValue(kCoderKeyUnlock);
    eachDictionary(dictionary->tryToGetArrayValue(kCoderKeySlots), [this](LMDictionary* saved) {
        const int slotID = saved->tryToGetIntValue(SlotData::kCoderKeySlotID);
        if (auto* slot = getSlot(slotID)) {
            slot->initWithDictionary(saved);
        } else {
            slotsWithoutCfg.set(slotID, saved);
        }
    });
    if (const auto* claimed = dictionary->tryToGetArrayValue(kCoderKeyClaimed)) {
        for (int i = 0; i < claimed->count(); ++i) claimedBonuses.push_back(claimed->tryToGetIntValue(i));
    }
}

RoomCfg* RoomData::getRoomCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getRoomCfg(id);
    return cfg;
}

std::string RoomData::getDesignFrameName() const {
    return "AlertLayer/Build/RoomSketch/roomsketch_" + std::to_string(id) + ".webp";
}
