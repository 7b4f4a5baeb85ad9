#include "ui/toolkit/LMMenu.h"

#include <cmath>
#include <utility>

#include "engine/scene/Touch.h"

using namespace engine;

constexpr float kTapDistance = 5;                   // points, up or down

LMMenu* LMMenu::create() { return createRef<LMMenu>(); }

bool LMMenu::init() {
    if (!Menu::init()) return false;
    setSwallowsTouches(false);
    return true;
}

bool LMMenu::onTouchBegan(Touch* touch, Event* event) {
    if (!Menu::onTouchBegan(touch, event)) return false;
    touchBeganPoint = touch->getLocation();
    touchMoved = false;
    return true;
}

// After it has released the button, the menu still follows the touch, so that no other finger can press a button.
void LMMenu::onTouchMoved(Touch* touch, Event* event) {
    if (touchMoved) return;
    touchMoved = std::abs(touch->getLocation().y - touchBeganPoint.y) >= kTapDistance;
    if (!touchMoved) return Menu::onTouchMoved(touch, event);
    if (const RefPtr<MenuItem> item = std::exchange(pressedItem, nullptr)) item->onRelease();
}
