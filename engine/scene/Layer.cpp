#include "engine/scene/Layer.h"

#include "engine/scene/Director.h"
#include "engine/scene/InputDispatcher.h"

namespace engine {

Layer* Layer::create() { return createRef<Layer>(); }

bool Layer::init() {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    setPositionedByAnchor(false);
    Node::setContentSize(Director::getWindowSize());        // skips a subclass's override, which may do more
    return true;
}

void Layer::setTouchEnabled(bool on) {
    if (touchEnabled && !on) forgetTouches();
    touchEnabled = on;
}

void Layer::onExit() {
    Node::onExit();
    forgetTouches();
}

void Layer::forgetTouches() {
    InputDispatcher::getInstance().forgetTouchesOf(this);
    onTouchesForgotten();
}

bool Layer::onTouchBegan(Touch*, Event*) { return false; }

void Layer::onTouchMoved(Touch*, Event*) {}

void Layer::onTouchEnded(Touch*, Event*) {}

void Layer::onTouchCancelled(Touch*, Event*) {}

void Layer::onKeyPressed(KeyCode, Event*) {}

void Layer::onKeyReleased(KeyCode, Event*) {}

void Layer::onTouchesForgotten() {}

void Layer::onTextTyped(const std::string&, Event*) {}

void Layer::beforeTouch(Touch*) {}

}  // namespace engine
