#include "app/mainscreen/MainTypes.h"
#include "desktop/screens/ScreenList.h"
#include "engine/scene/Scene.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "rooms/screen/BuildHelpLayer.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/screen/BuyBuildItemAlert.h"
#include "rooms/screen/DesignAlert.h"
#include "rooms/screen/NewRoomAlert.h"
#include "rooms/screen/NotEnoughCoinAlert.h"
#include "rooms/story/screen/ScenarioLayer.h"
#include "rooms/view/BuildResManager.h"
#include "rooms/view/ShowBoxBonusLayer.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;

namespace {
StoryData* getStory() { return DataManager::currentUser()->getStoryData(); }

// The player's record of a room.
RoomData* getRoom(int id) {
    BuildResManager::sharedInstance()->loadBasicResource();
    StoryBuilding* line = getStory()->getStoryBuilding(kStoryBuildingMain);
    return line->getBuildingData(DataConfig::shareInstance()->getRoomCfg(id)->getBuildingId())->getRoom(id);
}

// Buys all slots in this style.
RoomData* furnish(RoomData* room, int style) {
    for (const auto& [id, slot] : room->getAllSlots()) {
        if (slot->isConstantSlot()) continue;
        slot->unlock();
        slot->active();
        slot->selectSkin(style);
    }
    getStory()->roomChanged(room->getID());
    return room;
}

BuyBuildItemAlert* offerStyle(int slotID, int skinID) {
    RoomData* room = furnish(getRoom(1), 1);
    room->getSlot(slotID)->getSkinDataLMs().at(skinID)->setConditionFinisdedNum(0);         // not delivered yet
    return BuyBuildItemAlert::create(room, slotID, skinID);
}

BuildMainLayer* showRoom(int level, int coins) {
    DataManager::currentUser()->setUnlockLevel(level);
    DataManager::currentUser()->addReward(Reward::create(kRewardCoins, coins), 1, false);
    return BuildMainLayer::create(kSourceButton, getRoom(1));
}

ShowBoxBonusLayer* showBox(int threshold, bool big) {
    return ShowBoxBonusLayer::create(getRoom(1)->getRoomCfg()->getAllRewards().at(threshold), big);
}

Node* showStory(int id) {
    auto* layer = ScenarioLayer::create(DataConfig::shareInstance()->getScenarioCfg(ScenarioID(id)));
    if (layer) layer->show(0);
    return layer;
}
}  // namespace

std::vector<ScreenEntry> getRoomsScreens() {
    return {
        {"BuildMainLayer", [] { return showRoom(12, 2000); }},
        {"BuildMainLayer:firstLevel", [] { return showRoom(1, 0); }},
        {"BuildMainLayer:firstCoins", [] { return showRoom(2, 200); }},
        {"BuildHelpLayer", [] { return BuildHelpLayer::create(); }},
        {"BuyBuildItemAlert", [] { return offerStyle(2, 3); }},
        {"DesignAlert", [] { return DesignAlert::create(getRoom(1), false); }},
        {"DesignAlert:complete", [] { return DesignAlert::create(furnish(getRoom(1), 1), true); }},
        {"NewRoomAlert", [] { return NewRoomAlert::create(); }},
        {"NotEnoughCoinAlert", [] { return NotEnoughCoinAlert::create(); }},
        {"ShowBoxBonusLayer", [] { return showBox(2, false); }},
        {"ShowBoxBonusLayer:big", [] { return showBox(5, true); }},
        {"ScenarioLayer", [] { return showStory(2); }},
        {"ScenarioLayer:first", [] { return showStory(1); }},
        {"ScenarioLayer:last", [] { return showStory(25); }},
    };
}
