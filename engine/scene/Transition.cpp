#include "engine/scene/Transition.h"

#include <algorithm>
#include <utility>

namespace engine {

bool Transition::initWithDuration(float seconds, Scene* newIncoming) {
    duration = std::max(0.0f, seconds);
    incoming = newIncoming;
    return Scene::init() && incoming;
}

// When the running scene is also the incoming one, there is no outgoing scene.
void Transition::setOutgoing(Scene* scene) { outgoing = scene == incoming ? nullptr : scene; }

void Transition::onEnter() {
    Scene::onEnter();
    if (!incoming->isRunning()) incoming->onEnter();
}

void Transition::onExit() {
    if (outgoing) {
        outgoing->onExit();
        outgoing->cleanup();
        outgoing->setVisible(true);                 // `showIncoming` hid it, but its owner may show it again
        outgoing->liveUntilFrameEnd();
        outgoing = nullptr;
    }
    Scene::onExit();
}

RefPtr<Scene> Transition::takeIncoming() {
    incoming->setVisible(true);
    return std::exchange(incoming, nullptr);
}

void Transition::showIncoming() {
    if (outgoing) outgoing->setVisible(false);
    if (incoming) incoming->setVisible(true);
}

void Transition::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (outgoing) outgoing->visit(renderer, parentTransform, parentFlags);
    if (incoming) incoming->visit(renderer, parentTransform, parentFlags);
    Scene::visit(renderer, parentTransform, parentFlags);
}

}  // namespace engine
