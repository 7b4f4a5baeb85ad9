#include "engine/ui/Menu.h"

#include <utility>

#include "engine/scene/Touch.h"

namespace engine {

Menu* Menu::create() { return createRef<Menu>(); }

bool Menu::init() {
    if (!Layer::init()) return false;
    setCascadesOpacity(true);
    setCascadesColor(true);
    setTouchEnabled(true);
    return true;
}

void Menu::setEnabled(bool on) {
    if (enabled && !on) forgetTouches();
    enabled = on;
}

bool Menu::onTouchBegan(Touch* touch, Event*) {
    if (tracking || !enabled || !isVisibleInTree()) return false;
    press(getItemForTouch(touch));
    tracking = pressedItem != nullptr;
    return tracking;
}

void Menu::onTouchMoved(Touch* touch, Event*) {
    MenuItem* item = getItemForTouch(touch);
    if (item != pressedItem) press(item);
}

void Menu::onTouchEnded(Touch*, Event*) {
    const RefPtr<MenuItem> item = std::exchange(pressedItem, nullptr);
    tracking = false;
    if (!item) return;
    const bool hasParent = item->getParent() != nullptr;    // false when it was removed while it was pressed
    item->onRelease();
    if (hasParent) item->onActivate();
}

void Menu::onTouchCancelled(Touch*, Event*) { onTouchesForgotten(); }

void Menu::onTouchesForgotten() {
    tracking = false;
    press(nullptr);
}

// Releases the pressed item, if any, and presses this one. Null only releases.
void Menu::press(MenuItem* item) {
    const RefPtr<MenuItem> kept(item);
    const RefPtr<MenuItem> old = std::exchange(pressedItem, kept);
    if (old) old->onRelease();
    if (item) item->onPress();
}

MenuItem* Menu::getItemForTouch(Touch* touch) {
    const Vector<Node*>& children = getSortedChildren();
    for (int i = children.size() - 1; i >= 0; --i) {
        auto* item = dynamic_cast<MenuItem*>(children.at(i));
        if (item && item->isVisible() && item->isEnabled() && item->containsWorldPoint(touch->getLocation())) return item;
    }
    return nullptr;
}

}  // namespace engine
