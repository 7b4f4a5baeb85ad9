#include "engine/actions/TimedAction.h"

#include <algorithm>

namespace engine {

bool TimedAction::initWithDuration(float seconds) {
    duration = std::max(0.0f, seconds);
    return true;
}

void TimedAction::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    over = false;
}

void TimedAction::step(float) {
    over = getElapsed() >= duration - kTolerance;
    update(over ? 1 : getElapsed() / duration);
}

}  // namespace engine
