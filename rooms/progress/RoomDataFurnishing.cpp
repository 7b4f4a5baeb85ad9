// The player furnishes a room: slots are unlocked, bought and given a style.

#include <algorithm>

#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "services/analytics/TAEventRoom.h"
#include "services/analytics/TAManager.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

void RoomData::updateAllUnlockSlotStatus() {
    for (const auto& entry : slots) {
        if (arePreSlotsRefurnished(entry.second)) entry.second->unlock();
    }
}

// An id that isn't a slot of the room is ignored.
bool RoomData::arePreSlotsRefurnished(const SlotData* slot) const {
    return std::all_of(slot->getPreIDs().begin(), slot->getPreIDs().end(), [this](int preID) {
        const auto* before = getSlot(preID);
        return !before || before->isRefurnished();
    });
}

int RoomData::getCurrentBuyedSlot(bool withSkin) const {
    return std::count_if(slots.begin(), slots.end(), [=](const auto& entry) {
        const SlotData* slot = entry.second;
        return slot->isActive() && !slot->isConstantSlot() && (!withSkin || slot->getSelectSkinID() > 0);
    });
}

bool RoomData::isRoomFinished() { return getRoomCfg() && getCurrentBuyedSlot(false) >= cfg->getNoConstantSlotCount(); }

bool RoomData::buySlot(int slotID) {
    auto* slot = getSlot(slotID);
    auto* user = DataManager::currentUser();
    auto* story = user->getStoryData();
    story->getRoomData(id);         // reads the room's file if that couldn't be opened before: the slot may be bought
    if (!slot || slot->getSlotStatus() != kSlotUnlocked) return false;
    if (!user->getCoinData()->use(slot->getPrice(), true)) return false;

    slot->active();
    for (const auto& [sourceID, source] : slots) {
        if (slot->isCopyOf(sourceID)) slot->selectSkin(source->getSelectSkinID());
    }
    updateAllUnlockSlotStatus();

    story->roomChanged(id);
    if (isRoomFinished()) story->checkNextRoom(buildingType);
    DataManager::saveTogether();

    if (isRoomFinished()) {
        TAEventRoom event;
        event.setBuildingType(buildingType);
        event.setBuildingID(buildingID);
        event.setRoomID(id);
        TAManager::roomCompleted(&event);
    }
    return true;
}

bool RoomData::buySlotUnlessOwned(int slotID) {
    const auto* slot = getSlot(slotID);
    return slot && (slot->isActive() || buySlot(slotID));
}

void RoomData::chooseSkin(int slotID, int skinID, bool delivered) {
    auto* slot = getSlot(slotID);
    if (!slot || !slot->isActive()) return;
    slot->selectSkin(skinID);
    auto* skin = slot->getSelectedSkin();
    if (delivered && skin && skin->getSkinGetType() == kSkinDelivered) skin->setConditionFinisdedNum(1);

    for (const auto& entry : slots) {
        if (entry.second->isActive() && entry.second->isCopyOf(slotID)) entry.second->selectSkin(skinID);
    }
    updateAllUnlockSlotStatus();
    DataManager::currentUser()->getStoryData()->roomChanged(id);
    DataManager::saveTogether();
}
