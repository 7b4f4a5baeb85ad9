#include "app/rooms/RoomBuildingLayer.h"

#include <algorithm>

#include "app/rooms/BuildingItem.h"
#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/DeviceUtil.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kStep = 397, kMargin = 100;  // height of a row; space above the first row

RoomBuildingLayer* RoomBuildingLayer::create() { return createRef<RoomBuildingLayer>(); }

bool RoomBuildingLayer::init() {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    if (const RoomData* room = DataManager::currentUser()->getStoryData()->getCurrentRoomData()) {
        selectedID = room->getBuildingID();
    }
    menu = LMScrollMenu::create();
    addItems();

    const float scale = DeviceUtil::getRoomSelectAlertScaleForPad(), height = Director::getWindowSize().height;
    const float step = px(kStep) * scale;
    const Size size(px(394) * scale, height);
    const Size content(size.width, std::max(height, px(kMargin) * scale + step * static_cast<float>(menu->getChildrenCount())));
    float y = content.height - px(kMargin) * scale - step / 2;
    for (Node* item : menu->getChildren()) {
        item->setPosition({size.width / 2, y});
        y -= step;
    }

    scroll = LMScrollLayer::create(size, content);
    scroll->setDirection(LMScrollLayer::Direction::Vertical);
    scroll->setBounce(LMScrollLayer::Bounce::None);
    scroll->setClipToBounds(false);
    scroll->setPosition({-std::min(px(32), SafeEdgeUtil::getSafeLeftEdge() / 2), 0});
    scroll->addChild(menu);
    setContentSize(size);
    addChild(scroll);
    scrollToSelected(false);
    return true;
}

void RoomBuildingLayer::addItems() {
    for (const auto& [type, group] : DataManager::currentUser()->getStoryData()->getStoryBuildings()) {
        for (const int id : group->getStoryBuildingCfg()->getAllBuildingID()) {
            if (BuildingData* building = group->getBuildingData(id)) addItem(building);
        }
    }
    addItem(nullptr);                               // "coming soon"
}

void RoomBuildingLayer::addItem(BuildingData* building) {
    const float scale = DeviceUtil::getRoomSelectAlertScaleForPad();
    auto* item = BuildingItem::create(building, [this](Ref* sender) { buildingAction(static_cast<BuildingItem*>(sender)); });
    item->setScale(scale);
    item->setOriginScale(scale);
    menu->addChild(item);
    if (!building) return;
    item->setSelected(building->getID() == selectedID);
    items[building->getID()] = item;
}

BuildingItem* RoomBuildingLayer::getBuildingItem(int id) const {
    const auto item = items.find(id);
    return item != items.end() ? item->second : nullptr;
}

void RoomBuildingLayer::selectBuilding(int id) {
    if (id == selectedID) return;
    for (const auto& [building, item] : items) item->setSelected(building == id);
    if (getBuildingItem(id)) selectedID = id;
    scrollToSelected(isRunning());
}

void RoomBuildingLayer::scrollToSelected(bool animated) {
    const BuildingItem* item = getSelectedBuildingItem();
    const float wanted = item ? getContentSize().height / 2 - item->getPosition().y : scroll->minOffsetY();
    scroll->setContentOffset({0, std::clamp(wanted, scroll->minOffsetY(), 0.0f)}, animated);
}

void RoomBuildingLayer::buildingAction(BuildingItem* item) {
    SoundManager::playButtonEffect();
    if (item->getBuildingData()) selectBuilding(item->getBuildingData()->getID());
    const auto callback = buildingCallback;
    if (callback) callback(item);
}
