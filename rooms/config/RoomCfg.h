#pragma once

#include <map>

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMDictionary;
}
class RewardCfg;
class SlotCfg;
enum ScenarioID : int;

// One room: its slots, which are the places for furniture, the story scenes that play in it, and the bonus boxes.
class RoomCfg : public engine::Ref {
public:
    RoomCfg(int roomID, lumaro2d::LMDictionary* dictionary);
    ~RoomCfg() override;
    lumaro2d::LMDictionary* getCfgDic() const;

    int getID() const { return id; }
    int getBuildingId() const { return buildingID; }
    const engine::Map<int, SlotCfg*>& getSlotCfgs() const { return slots; }
    int getNoConstantSlotCount() const;             // what the player can buy: all slots but slot 0

    // The story scenes of the room; 0 for none.
    ScenarioID getOpenScenarioID() const { return openScenario; }
    ScenarioID getMidScenarioID() const { return midScenario; }
    ScenarioID getEndScenarioID() const { return endScenario; }
    ScenarioID getScenarioID33() const { return scenario33; }       // after a third of the slots
    ScenarioID getScenarioID66() const { return scenario66; }       // after two thirds

    // The bonus boxes by threshold: the number of bought slots that opens the box.
    const std::map<int, engine::Vector<RewardCfg*>>& getAllRewards() const { return rewards; }
    // The thresholds of the small box and the big one.
    int getSmallRewardSlot() const;
    int getBigRewardSlot() const;                   // 0 for a room without boxes

private:
    int id;
    int buildingID;
    engine::Map<int, SlotCfg*> slots;
    ScenarioID openScenario, midScenario, endScenario, scenario33, scenario66;
    std::map<int, engine::Vector<RewardCfg*>> rewards;
};
