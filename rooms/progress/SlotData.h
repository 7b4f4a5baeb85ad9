#pragma once

#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
}
class SkinDataLM;
class SlotCfg;

enum SlotStatus : int {
    kSlotLocked = 0,
    kSlotUnlocked = 1,                              // can be bought
    kSlotActive = 2,                                // bought
};

// One slot of a room: whether the player has bought it and which style it shows. Its status never goes back.
class SlotData : public engine::Ref {
public:
    static constexpr const char* kCoderKeySlotID = "1";
    static constexpr const char* kCoderKeyStatus = "2";
    static constexpr const char* kCoderKeySelectedSkinID = "3";
    static constexpr const char* kCoderKeySkins = "4";
    static constexpr int kNoSkin = -1;

    SlotData(SlotCfg* cfg, int roomID);
    ~SlotData() override;
    virtual lumaro2d::LMDictionary* encodeWithDictionary();
    virtual void initWithDictionary(lumaro2d::LMDictionary* dictionary);        // ignored when it is another slot's

    SlotCfg* getSlotCfg() const { return cfg; }
    int getID() const { return id; }
    int getRoomID() const { return roomID; }
    const std::vector<int>& getPreIDs() const;
    int getPrice() const;
    bool isConstantSlot() const;
    bool isCopyOf(int slotID) const;                // always shows the style of that slot
    SlotStatus getSlotStatus() const { return status; }
    bool isActive() const { return status == kSlotActive; }
    bool isEmpty() const;                           // the player has not furnished it

    void unlock();                                  // does nothing unless it is locked
    void active();                                  // does nothing unless it is unlocked

    int getSelectSkinID() const { return selectedSkinID; }              // `kNoSkin` when none
    void selectSkin(int skinID) { selectedSkinID = skinID; }
    SkinDataLM* getSelectedSkin() const { return skins.at(selectedSkinID); }
    const engine::Map<int, SkinDataLM*>& getSkinDataLMs() const { return skins; }

    // Whether the slot is bought and shows a new style. Other slots may need that before they can be bought.
    bool isRefurnished() const;

private:
    engine::RefPtr<SlotCfg> cfg;
    int id;
    int roomID;
    SlotStatus status;
    int selectedSkinID = kNoSkin;
    engine::Map<int, SkinDataLM*> skins;
    engine::Map<int, lumaro2d::LMDictionary*> skinsWithoutCfg;          // skins of another version, saved unchanged
};
