#include "ui/toolkit/LMScrollMenu.h"

#include <utility>

#include "engine/scene/Touch.h"
#include "ui/toolkit/LMClipLayer.h"

using namespace engine;

namespace lumaro2d {

LMScrollMenu* LMScrollMenu::create() { return createRef<LMScrollMenu>(); }

bool LMScrollMenu::init() {
    if (!Menu::init()) return false;
    setAnchor({0, 0});
    setPositionedByAnchor(true);
    setSwallowsTouches(false);
    return true;
}

// False where a layer around the menu cuts it off.
bool LMScrollMenu::isShownAt(const Vec2& point) const {
    for (const Node* node = getParent(); node; node = node->getParent()) {
        const auto* clip = dynamic_cast<const LMClipLayer*>(node);
        if (clip && clip->getClipTopBounds() && !clip->containsWorldPoint(point)) return false;
    }
    return true;
}

bool LMScrollMenu::onTouchBegan(Touch* touch, Event* event) {
    if (!isShownAt(touch->getLocation()) || !Menu::onTouchBegan(touch, event)) return false;
    moved = false;
    return true;
}

void LMScrollMenu::onTouchMoved(Touch* touch, Event* event) {
    moved = moved || glm::distance(touch->getLocation(), touch->getStartLocation()) >= moveToCancel;
    if (!moved) return Menu::onTouchMoved(touch, event);
    if (const RefPtr<MenuItem> item = std::exchange(pressedItem, nullptr)) item->onRelease();
}

void LMScrollMenu::onTouchEnded(Touch* touch, Event* event) {
    if (moved) Menu::onTouchCancelled(touch, event);
    else Menu::onTouchEnded(touch, event);
}

}  // namespace lumaro2d
