#pragma once

#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"

namespace lumaro2d {
class LMDictionary;
}
class SkinCfg;

// One place of a room that the player buys and furnishes. Positions are design points of the device.
class SlotCfg : public engine::Ref {
public:
    static constexpr int kConstantSlotID = 0;       // a part of the room from the start, never counted

    // Where the chooser of styles (`ChooseItemsLayer`) opens, seen from the slot. Automatic: above the slot, or below
    // it near the top of the window.
    enum FramePos : int { kFrameAutomatic = 0, kFrameAbove = 1, kFrameBelow = 2, kFrameLeft = 3, kFrameRight = 4 };

    explicit SlotCfg(lumaro2d::LMDictionary* dictionary);
    ~SlotCfg() override;
    lumaro2d::LMDictionary* getCfgDic() const;

    int getID() const { return id; }
    const std::vector<int>& getPreIDs() const { return preIDs; }        // the slots to furnish before this one
    int getPrice() const { return price; }                              // coins
    int getSlotType() const { return slotType; }                        // picks the icon of its button
    const engine::Vec2& getPosition() const { return position; }
    const std::string& getNameTextKey() const { return nameTextKey; }
    FramePos getFramePos() const { return framePos; }
    const engine::Vec2& getFrameOffset() const { return frameOffset; }  // moves the chooser from its usual place
    int getUnchangeable() const { return unchangeable; }                // 0, or the slot whose skin this one copies

    const engine::Map<int, SkinCfg*>& getSkinCfgs() const { return skins; }
    SkinCfg* getSkinOldCfg() const { return skins.at(0); }              // the look before it is furnished; may be null

private:
    int id = 0;
    std::vector<int> preIDs;
    int price = 0;
    int slotType = 0;
    engine::Vec2 position{0, 0};
    std::string nameTextKey;
    FramePos framePos = kFrameAutomatic;
    engine::Vec2 frameOffset{0, 0};
    int unchangeable = 0;
    engine::Map<int, SkinCfg*> skins;
};
