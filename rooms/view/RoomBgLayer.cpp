#include "rooms/view/RoomBgLayer.h"

#include "framework/resolution/Px.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"

using namespace engine;

RoomBgLayer* RoomBgLayer::create() { return createRef<RoomBgLayer>(); }

bool RoomBgLayer::init() {
    if (!Layer::init()) return false;
    setContentSize(pxSize(3900, 2160));
    setPositionedByAnchor(true);
    setAnchor({0.5f, 0.5f});
    setTouchEnabled(true);
    setSwallowsTouches(false);
    return true;
}

static BuildMainLayer* getScreen(const BuildRoomLayer* room) {
    return room ? dynamic_cast<BuildMainLayer*>(room->getParent()) : nullptr;
}

bool RoomBgLayer::onTouchBegan(Touch*, Event*) {
    chooserTouch = false;
    if (!roomTouchEnabled) return false;
    auto* room = dynamic_cast<BuildRoomLayer*>(getParent());
    const BuildMainLayer* screen = getScreen(room);
    if (screen && screen->getIsChooseItemLayerShow()) chooserTouch = true;
    else if (room && !room->getRoomMenu()->getSelectedItem()) room->hideSlotDetail();
    return true;
}

void RoomBgLayer::onTouchEnded(Touch*, Event*) {
    BuildMainLayer* screen = getScreen(dynamic_cast<BuildRoomLayer*>(getParent()));
    if (chooserTouch && screen && screen->getIsChooseItemLayerShow()) screen->hideChooseItem(0);
}
