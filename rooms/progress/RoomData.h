#pragma once

#include <string>
#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
}
class RoomCfg;
class SlotData;
enum StoryBuildingType : int;

// What the player has made of one room: the slots bought, their styles, and the bonus boxes opened on the way.
// Whoever changes a room also calls `StoryData::roomChanged`, so that the next save writes it.
class RoomData : public engine::Ref {
public:
    static constexpr const char* kCoderKeyRoomID = "1";
    static constexpr const char* kCoderKeyUnlock = "2";
    static constexpr const char* kCoderKeySlots = "3";
    static constexpr const char* kCoderKeyClaimed = "4";

    explicit RoomData(RoomCfg* cfg);                                // a fresh room
    explicit RoomData(lumaro2d::LMDictionary* dictionary);          // a saved one
    ~RoomData() override;
    virtual lumaro2d::LMDictionary* encodeWithDictionary();
    virtual void initWithDictionary(lumaro2d::LMDictionary* dictionary);

    StoryBuildingType getBuildingType() const { return buildingType; }
    int getBuildingID() const { return buildingID; }
    int getID() const { return id; }
    RoomCfg* getRoomCfg();                                          // null when there is none
    std::string getDesignFrameName() const;                         // the picture with the sketch of the room

    bool isUnlock() const { return unlocked; }
    void unlock() { unlocked = true; }
    SlotData* getSlot(int slotID) const { return slots.at(slotID); }            // null when absent
    const engine::Map<int, SlotData*>& getAllSlots() const { return slots; }

    // Furnishing.
    void updateAllUnlockSlotStatus();               // unlocks the slots that can be bought by now
    int getCurrentBuyedSlot(bool withSkin) const;   // bought slots but slot 0; `withSkin`: only those in a new style
    bool isRoomFinished();                          // everything is bought

    // Buys a slot; the last one of a room also opens the next room. False when coins are missing or the slot is not for
    // sale. The slot and the coins are saved together, at once.
    bool buySlot(int slotID);

    // True if the slot is the player's already; otherwise the same as `buySlot`. In the tutorial a style is chosen
    // before the slot is bought.
    bool buySlotUnlessOwned(int slotID);

    // Gives a bought slot its style, and the slots that copy it the same one. `delivered` means that the player has
    // just paid for the style. Saved at once.
    void chooseSkin(int slotID, int skinID, bool delivered);

    // Bonus boxes, known by their threshold: the number of bought slots that opens one.
    int getCurrentBonusSlot();                      // the next threshold; the number of slots when all are claimed
    bool currentBonusSlotCanClaim();
    void claimCurrentBonus();                       // pays the next box and saves, if it can be claimed
    bool isRewardClaimed(int threshold) const;

private:
    void initWithCfg();
    bool arePreSlotsRefurnished(const SlotData* slot) const;

    StoryBuildingType buildingType;
    int buildingID = 0;
    int id;
    engine::RefPtr<RoomCfg> cfg;
    std::vector<int> claimedBonuses;                // thresholds, in the order of their claims
    bool unlocked = false;
    engine::Map<int, SlotData*> slots;
    engine::Map<int, lumaro2d::LMDictionary*> slotsWithoutCfg;          // slots of another version, saved unchanged
};
