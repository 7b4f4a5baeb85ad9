#include "engine/actions/RotateTo.h"

#include <cmath>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

RotateTo* RotateTo::create(float seconds, float degrees) {
    auto* action = new RotateTo();
    action->end = degrees;
    return finishCreate(action, action->initWithDuration(seconds));
}

RotateTo* RotateTo::clone() const { return create(getDuration(), end); }

void RotateTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    // The present rotation, changed by whole turns so that it is as near to the end as possible.
    start = end - std::remainder(end - target->getRotation(), 360.0f);
}

void RotateTo::update(float t) { getTarget()->setRotation(std::lerp(start, end, t)); }

}  // namespace engine
