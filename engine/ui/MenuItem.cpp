#include "engine/ui/MenuItem.h"

namespace engine {

MenuItem* MenuItem::create(const Callback& callback) {
    auto* item = new MenuItem;
    item->setCallback(callback);
    return finishCreate(item, item->init());
}

bool MenuItem::init() {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
    return true;
}

void MenuItem::onPress() { pressed = enabled; }

void MenuItem::onRelease() { pressed = false; }

void MenuItem::onActivate() {
    if (!enabled || !callback) return;
    const RefPtr<MenuItem> kept(this);
    const Callback copy = callback;
    copy(this);
}

void MenuItem::setEnabled(bool on) {
    enabled = on;
    pressed = pressed && on;
}

}  // namespace engine
