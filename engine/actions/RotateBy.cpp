#include "engine/actions/RotateBy.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

RotateBy* RotateBy::create(float seconds, float degrees) {
    auto* action = new RotateBy();
    action->delta = degrees;
    return finishCreate(action, action->initWithDuration(seconds));
}

RotateBy* RotateBy::clone() const { return create(getDuration(), delta); }

void RotateBy::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = target->getRotation();
}

void RotateBy::update(float t) { getTarget()->setRotation(start + delta * t); }

}  // namespace engine
