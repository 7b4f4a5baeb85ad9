#include "rooms/view/RoomMenu.h"

#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

using namespace engine;

RoomMenu* RoomMenu::create() { return createRef<RoomMenu>(); }

// The item with the highest z. If several have it, the first one added.
MenuItem* RoomMenu::getItemForTouch(Touch* touch) {
    if (!Rect{{0, 0}, Director::getWindowSize()}.contains(touch->getLocation())) return nullptr;
    MenuItem* found = nullptr;
    for (Node* child : getChildren()) {
        auto* item = dynamic_cast<MenuItem*>(child);
        if (!item || !item->isVisible() || !item->isEnabled() || !item->containsWorldPoint(touch->getLocation())) continue;
        if (!found || item->getZOrder() > found->getZOrder()) found = item;
    }
    return found;
}
