#include "engine/scene/InputDispatcher.h"

#include <utility>

#include "engine/scene/Director.h"
#include "engine/scene/Event.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Touch.h"

namespace engine {

namespace {
using Listens = bool (Layer::*)() const;

// Adds the listening layers of a tree, those drawn in front first.
void collect(Node* node, Listens listens, Vector<Layer*>& layers) {
    const Vector<Node*>& children = node->getSortedChildren();
    int i = children.size();
    while (i > 0 && children.at(i - 1)->getZOrder() >= 0) collect(children.at(--i), listens, layers);
    auto* layer = dynamic_cast<Layer*>(node);
    if (layer && (layer->*listens)()) layers.add(layer);
    while (i > 0) collect(children.at(--i), listens, layers);
}

// The layers that listen now, those drawn in front first. None while a transition runs.
Vector<Layer*> findListeners(Listens listens) {
    Vector<Layer*> layers;
    Scene* scene = Director::getScene();
    if (scene && !Director::isInTransition()) collect(scene, listens, layers);
    return layers;
}

// Asked again before each call, since the callback of another layer may have disabled or removed this one.
bool isListening(const Layer* layer, Listens listens) { return layer->isRunning() && (layer->*listens)(); }

RefPtr<Event> createEvent(Event::Kind kind) { return RefPtr<Event>::adopt(new Event(kind)); }

template <class Function>
void tellKeyListeners(Function function) {
    const auto event = createEvent(Event::Kind::Key);
    for (Layer* layer : findListeners(&Layer::isKeyboardEnabled)) {
        if (event->isStopped()) return;
        if (isListening(layer, &Layer::isKeyboardEnabled)) function(layer, event.get());
    }
}
}  // namespace

// Never destroyed: layers may ask it to forget them when the process ends.
InputDispatcher& InputDispatcher::getInstance() {
    static auto& dispatcher = *new InputDispatcher;
    return dispatcher;
}

void InputDispatcher::onTouch(InputQueue::Phase phase, int id, const Vec2& point) {
    if (phase == InputQueue::Phase::Began) return beginTouch(id, point);
    const auto found = heldTouches.find(id);
    if (found == heldTouches.end()) return;

    // The touch stays in `heldTouches` meanwhile: a layer that loses it in another layer's callback gets no event.
    Held& held = found->second;
    const RefPtr<Touch> touch = held.touch;
    const auto event = createEvent(Event::Kind::Touch);
    touch->setLocation(point);
    for (Layer* layer : Vector<Layer*>(held.layers)) {
        if (!held.layers.contains(layer)) continue;
        if (phase == InputQueue::Phase::Moved) layer->onTouchMoved(touch, event);
        else if (phase == InputQueue::Phase::Ended) layer->onTouchEnded(touch, event);
        else layer->onTouchCancelled(touch, event);
    }
    if (phase != InputQueue::Phase::Moved) heldTouches.erase(id);
}

void InputDispatcher::beginTouch(int id, const Vec2& point) {
    const auto touch = RefPtr<Touch>::adopt(new Touch(id, point));
    const auto event = createEvent(Event::Kind::Touch);
    for (Layer* layer : findListeners(&Layer::isKeyboardEnabled)) layer->beforeTouch(touch);

    Held& held = heldTouches[id];
    forget(held);                                   // an earlier touch with this id, whose end got lost
    held.touch = touch;
    for (Layer* layer : findListeners(&Layer::isTouchEnabled)) {
        if (!isListening(layer, &Layer::isTouchEnabled) || !layer->onTouchBegan(touch, event)) continue;
        if (isListening(layer, &Layer::isTouchEnabled)) held.layers.add(layer);
        if (layer->swallows()) return;
    }
}

void InputDispatcher::onKey(KeyCode code, bool pressed) {
    tellKeyListeners([code, pressed](Layer* layer, Event* event) {
        if (pressed) layer->onKeyPressed(code, event);
        else layer->onKeyReleased(code, event);
    });
}

void InputDispatcher::onText(const std::string& typed) {
    tellKeyListeners([&typed](Layer* layer, Event* event) { layer->onTextTyped(typed, event); });
}

void InputDispatcher::forgetTouchesOf(Layer* layer) {
    for (auto& entry : heldTouches) entry.second.layers.remove(layer);
}

void InputDispatcher::forgetAllTouches() {
    for (auto& entry : heldTouches) forget(entry.second);
}

void InputDispatcher::forget(Held& held) {
    const Vector<Layer*> layers = std::exchange(held.layers, {});
    for (Layer* layer : layers) layer->onTouchesForgotten();
}

}  // namespace engine
