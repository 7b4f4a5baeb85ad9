#include "app/rooms/RoomCard.h"

#include "engine/scene/ColorLayer.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

static StoryData* getStory() { return DataManager::currentUser()->getStoryData(); }

RoomCard* RoomCard::create(StoryBuildingType type, int buildingID, int roomID, const TapCallback& callback) {
    return createRef<RoomCard>(type, buildingID, roomID, callback);
}

bool RoomCard::init(StoryBuildingType newType, int newBuildingID, int newRoomID, const TapCallback& callback) {
    if (!RoomCardBase::init(callback)) return false;
    type = newType;
    buildingID = newBuildingID;
    roomID = newRoomID;
    if (roomID == 0) initComingSoon();
    else if (canEnter()) initRoomProgress();
    else initRoomLock();
    return true;
}

bool RoomCard::canEnter() const {
    return getStory()->isBeforeUnlockedRoom(type, buildingID, roomID) || getStory()->isUnlockedRoom(type, buildingID, roomID);
}

std::string RoomCard::getCardSpriteFile() const {
    return roomID == 0 ? kLockedPicture : "AlertLayer/Build/RoomThumb/" + std::to_string(roomID) + ".webp";
}

void RoomCard::initRoomProgress() {
    RoomData* room = getStory()->getRoomData(roomID);
    const RoomCfg* cfg = room ? room->getRoomCfg() : nullptr;
    if (!cfg) return;
    addTitle("RoomName." + std::to_string(roomID));
    addEnterButton();
    Sprite* band = ScreenUtil::addPicture(this, "RoomSelectAlert/progress_bg.png", px(1648, 1052), 1);
    const std::string slots = std::to_string(room->getCurrentBuyedSlot(true)) + "g"
        + std::to_string(cfg->getNoConstantSlotCount());                // "g" is the picture of a slash
    auto* count = LMLabelSpriteFrame::create(slots, "RoomSelectAlert/ProgressNum/");
    count->setPosition(px(121, 74));
    band->addChild(count);
}

void RoomCard::initRoomLock() {
    addShade();
    addTitle("RoomName." + std::to_string(roomID));
    addTapArea();
    ScreenUtil::addPicture(this, "RoomSelectAlert/lock.png", getContentSize().getMiddle(), 11);
}

// Darkens the room within the outline of its picture.
void RoomCard::addShade() {
    Sprite* outline = createRoomPicture(kLockedPicture);
    outline->setAnchor({0, 0});
    ClippingNode* shade = ClippingNode::create(outline);
    shade->setAlphaThreshold(0.5f);
    shade->setCascadesOpacity(true);
    ColorLayer* black = ColorLayer::create({0, 0, 0, 76});
    black->setContentSize(getContentSize());
    shade->addChild(black);
    addChild(shade, 10);
}

void RoomCard::initComingSoon() {
    addTapArea();
    AutoLocalizeSprite* text = AutoLocalizeSprite::createWithSpriteFrameName("RoomSelectAlert/coming.png");
    if (!text) return;
    text->setPosition({getContentSize().width / 2, px(943)});
    addChild(text, 1);
}
