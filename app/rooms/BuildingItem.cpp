#include "app/rooms/BuildingItem.h"

#include <algorithm>
#include <string>

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

BuildingItem* BuildingItem::create(BuildingData* building, const Callback& callback) {
    return createRef<BuildingItem>(building, callback);
}

BuildingItem::~BuildingItem() = default;

bool BuildingItem::init(BuildingData* data, const Callback& callback) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName("RoomSelectAlert/building_bg.png");
    Sprite* lit = SpriteUtil::createWithSpriteFrameName("RoomSelectAlert/building_bg_light.png");
    if (!init(picture, nullptr, lit, callback, false)) return false;
    building = data;
    const Size size = getContentSize();
    const std::string id = building ? std::to_string(building->getID()) : "locked";
    ScreenUtil::addPicture(this, "RoomSelectAlert/Building/" + id + ".png", size.getMiddle());
    ScreenUtil::addText(this, building ? "BuildingName." + id : "Common.ComingSoon", 35, TextEffect::Brown,
                        {size.width / 2, px(82)})->setPerfectWidth(px(240));
    ScreenUtil::addPicture(this, "RoomSelectAlert/tie.png", {size.width / 2, px(352)})->setAnchor({0.5f, 0});
    if (building && isLocked()) ScreenUtil::addPicture(this, "RoomSelectAlert/building_lock.png", px(200, 207));
    return true;
}

bool BuildingItem::isLocked() const {
    const StoryData* story = DataManager::currentUser()->getStoryData();
    const StoryBuildingType type = building->getType();
    const int id = building->getID();
    const auto& rooms = building->getAllRooms();
    return std::none_of(rooms.begin(), rooms.end(), [&](const auto& entry) {
        return story->isUnlockedRoom(type, id, entry.first) || story->isBeforeUnlockedRoom(type, id, entry.first);
    });
}
