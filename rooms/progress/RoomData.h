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
// Whoever changes a room saves it at once: with `StoryData::saveRoom`, or marked as changed together with what it cost.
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
    void updateAllUnlockSlotStatus();               // after each change of a style: unlocks what may now be bought
    int getCurrentBuyedSlot(bool withSkin) const;   // without slot 0; `withSkin`: only those that show a new style
    bool isRoomFinished();                          // everything is bought

    // Buys a slot outside of the tutorial, and opens the next room with the last one. False when coins are missing or
    // the slot is not for sale. Saved at once, as one with the coins.
    bool buySlot(int slotID);

    // The same for a slot that may be the player's already, as a choice of style finds it. In the tutorial the choice
    // comes before the purchase.
    bool ownSlot(int slotID);

    // Gives a slot its style, which the slots that copy it follow. `delivered`: a style that had to be paid for has now
    // been obtained. Saved at once. A slot that isn't bought gets none.
    void chooseSkin(int slotID, int skinID, bool delivered);

    // Bonus boxes, known by their threshold: the number of bought slots that opens one.
    int getCurrentBonusSlot();                      // the next one; the number of slots when all are claimed
    bool currentBonusSlotCanClaim();
    void claimCurrentBonus();                       // pays it and saves; nothing before it can be claimed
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
    engine::Map<int, lumaro2d::LMDictionary*> slotsWithoutCfg;          // of another version: saved as they came
};
