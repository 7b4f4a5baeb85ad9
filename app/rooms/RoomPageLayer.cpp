#include "app/rooms/RoomPageLayer.h"

#include <cstdlib>

#include "app/rooms/RoomCard.h"
#include "app/rooms/TreasureRoomCard.h"
#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "rooms/config/BuildingCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/progress/StoryData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "ui/widgets/DeviceUtil.h"

using namespace engine;

static StoryData* getStory() { return DataManager::currentUser()->getStoryData(); }

static bool isLastOfMainLine(const BuildingData* building) {
    const StoryBuilding* line = getStory()->getStoryBuilding(kStoryBuildingMain);
    return building->getType() == kStoryBuildingMain && line && line->getStoryBuildingCfg()->isLastBuildingID(building->getID());
}

RoomPageLayer* RoomPageLayer::create(BuildingData* building, const RoomCardBase::TapCallback& callback) {
    return createRef<RoomPageLayer>(building, callback);
}

bool RoomPageLayer::init(BuildingData* newBuilding, const RoomCardBase::TapCallback& callback) {
    const float scale = DeviceUtil::getRoomSelectAlertScaleForPad();
    const float width = Director::getWindowSize().width - px(392) * scale - SafeEdgeUtil::getSafeLeftEdge();
    if (!LMScrollPageLayer::init({width, px(1255) * scale}, {px(1977) * scale, px(1255) * scale}, 0)) return false;
    building = newBuilding;
    addCards(callback);
    setNumberOfPage(cards.size());

    const RoomData* current = getStory()->getCurrentRoomData();
    const bool isHere = current && current->getBuildingType() == building->getType()
        && current->getBuildingID() == building->getID();
    const int page = isHere ? building->getIndexOfRoomID(current->getID()) : -1;
    if (page >= 0) scrollToPage(page, false);
    return true;
}

// After its rooms, the last building of the main story has a card for the treasure room and one that says "coming
// soon". Buildings outside the main story only have the latter, once all their rooms are complete.
void RoomPageLayer::addCards(const RoomCardBase::TapCallback& callback) {
    for (const int room : building->getBuildingCfg()->getAllRoomID()) {
        addCard(RoomCard::create(building->getType(), building->getID(), room, callback));
    }
    const bool isLast = isLastOfMainLine(building);
    if (isLast) addCard(TreasureRoomCard::create(callback));
    if (isLast || (building->getType() != kStoryBuildingMain && building->isAllRoomComplete())) {
        addCard(RoomCard::create(kStoryBuildingNone, 0, 0, callback));
    }
}

void RoomPageLayer::addCard(RoomCardBase* card) {
    card->setOriginScale(DeviceUtil::getRoomSelectAlertScaleForPad());
    card->setPosition(getCardPosition(cards.size()));
    addChild(card);
    cards.add(card);
}

Vec2 RoomPageLayer::getCardPosition(int page) const {
    return {getPageSize().width * (static_cast<float>(page) + 0.5f), getBoundSize().height / 2};
}

void RoomPageLayer::setRoomCardAutoScale() {
    const float middle = container->toWorld(getCardPosition(getCurrentPage())).x;
    for (RoomCardBase* card : cards) {
        card->setAutoScale(middle, getPageSize().width);
        card->updateScale(0);
        card->startUpdateScale();
    }
}

RoomCardBase* RoomPageLayer::getCard(int page) const {
    return page >= 0 && page < cards.size() ? cards.at(page) : nullptr;
}

int RoomPageLayer::getPageOfCard(RoomCardBase* card) const {
    for (int page = 0; page < cards.size(); ++page) {
        if (cards.at(page) == card) return page;
    }
    return -1;
}

// Pictures

void RoomPageLayer::onEnter() {
    LMScrollPageLayer::onEnter();
    initLoadPages();
}

void RoomPageLayer::initLoadPages() {
    for (int page = getCurrentPage() - 1; page <= getCurrentPage() + 1; ++page) {
        if (RoomCardBase* card = getCard(page)) card->display();
    }
}

void RoomPageLayer::containerDidScroll() {
    if (container) checkDisplayPages(pageForPosition(container->getPosition()));
}

void RoomPageLayer::checkDisplayPages(int middle) {
    constexpr int kReach = 2;                       // pages to each side
    if (!isRunning()) return;
    for (int page = 0; page < cards.size(); ++page) {
        if (std::abs(page - middle) <= kReach) cards.at(page)->displayAsync();
        else cards.at(page)->unload();
    }
}
