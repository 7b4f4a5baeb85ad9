#include "engine/scene/Action.h"

#include "engine/base/RefPtr.h"

namespace engine {

void Action::startWithTarget(Node* newTarget) {
    target = newTarget;
    elapsed = 0;
    stepped = false;
}

void Action::advance(float dt) {
    if (!stepped) dt = 0;
    stepped = true;
    elapsed += dt;
    step(dt);
}

void Action::finish() {
    if (!target) return;
    const RefPtr<Action> kept(this);
    onStop();
    target = nullptr;
}

}  // namespace engine
