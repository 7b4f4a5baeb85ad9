#include "engine/actions/Forever.h"

#include <algorithm>

namespace engine {

Forever* Forever::create(TimedAction* action) {
    auto* forever = new Forever();
    forever->action = action;
    return finishCreate(forever, action != nullptr);
}

Forever* Forever::clone() const { return create(action->clone()); }

void Forever::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    action->startWithTarget(target);
    time = 0;
}

void Forever::step(float dt) {
    const double length = action->getDuration();
    time += dt;

    while (time >= length - TimedAction::kTolerance) {
        action->update(1);
        action->finish();
        if (!getTarget()) return;                   // a callback stopped it
        action->startWithTarget(getTarget());
        time -= length;

        // An action that takes no time is repeated once a frame.
        if (length < TimedAction::kTolerance) {
            time = 0;
            return;
        }
    }
    action->update(static_cast<float>(std::max(0.0, time) / length));
}

void Forever::onStop() { action->finish(); }

}  // namespace engine
