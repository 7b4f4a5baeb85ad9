#include "rooms/progress/SlotData.h"

#include "framework/values/LMEachDictionary.h"
#include "rooms/config/RoomRecords.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/SkinDataLM.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kOldSkin = 0;                  // how a slot looks before it is furnished

SlotData::SlotData(SlotCfg* cfg, int roomID) : cfg(cfg), id(cfg ? cfg->getID() : 0), roomID(roomID) {
    status = isConstantSlot() ? kSlotActive : getPreIDs().empty() ? kSlotUnlocked : kSlotLocked;
    if (!cfg) return;
    for (const auto& [skinID, skin] : cfg->getSkinCfgs()) {
        skins.set(skinID, RefPtr<SkinDataLM>::adopt(new SkinDataLM(skin, id, roomID)));
    }
}

SlotData::~SlotData() = default;

LMDictionary* SlotData::encodeWithDictionary() {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, kCoderKeySlotID, id);
    writeNumber(dictionary, kCoderKeyStatus, status);
    writeNumber(dictionary, kCoderKeySelectedSkinID, selectedSkinID);
    auto* obtained = LMArray::create();
    for (const auto& [skinID, skin] : skins) {
        if (skinID != kOldSkin && skin->isEmpty()) obtained->add(skin->encodeWithDictionary());
    }
    for (const auto& entry : skinsWithoutCfg) obtained->add(entry.second);
    if (!obtained->empty()) dictionary->set(obtained, kCoderKeySkins);
    return dictionary;
}

void SlotData::initWithDictionary(LMDictionary* dictionary) {
    if (!dictionary || dictionary->tryToGetIntValue(kCoderKeySlotID) != id) return;
    const int savedStatus = dictionary->tryToGetIntValue(kCoderKeyStatus);
    if (savedStatus > status && savedStatus <= kSlotActive) status = SlotStatus(savedStatus);
    selectedSkinID = dictionary->tryToGetIntValue(kCoderKeySelectedSkinID);
    eachDictionary(dictionary->tryToGetArrayValue(kCoderKeySkins), [this](LMDictionary* saved) {
        const int skinID = saved->tryToGetIntValue(SkinDataLM::kCoderKeySkinID);
        if (auto* skin = skins.at(skinID)) {
            skin->initWithDictionary(saved);
        } else {
            skinsWithoutCfg.set(skinID, saved);
        }
    });
}

const std::vector<int>& SlotData::getPreIDs() const {
    static const std::vector<int> none;
    return cfg ? cfg->getPreIDs() : none;
}

int SlotData::getPrice() const { return cfg ? cfg->getPrice() : 0; }
bool SlotData::isConstantSlot() const { return id == SlotCfg::kConstantSlotID; }
bool SlotData::isCopyOf(int slotID) const { return slotID != 0 && cfg && cfg->getUnchangeable() == slotID; }
bool SlotData::isEmpty() const { return !isActive() || isConstantSlot() || selectedSkinID == kNoSkin; }

bool SlotData::isRefurnished() const {
    const bool isInOldLook = selectedSkinID == kOldSkin && cfg && cfg->getSkinOldCfg();
    return isConstantSlot() || (isActive() && selectedSkinID != kNoSkin && !isInOldLook);
}

void SlotData::unlock() {
    if (status == kSlotLocked) status = kSlotUnlocked;
}

void SlotData::active() {
    if (status == kSlotUnlocked) status = kSlotActive;
}
