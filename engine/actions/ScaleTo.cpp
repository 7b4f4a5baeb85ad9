#include "engine/actions/ScaleTo.h"

#include <cmath>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

ScaleTo* ScaleTo::create(float seconds, float factor) { return create(seconds, factor, factor); }

ScaleTo* ScaleTo::create(float seconds, float x, float y) {
    auto* action = new ScaleTo();
    action->end = Vec2(x, y);
    return finishCreate(action, action->initWithDuration(seconds));
}

ScaleTo* ScaleTo::clone() const { return create(getDuration(), end.x, end.y); }

void ScaleTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = Vec2(target->getScaleX(), target->getScaleY());
}

void ScaleTo::update(float t) {
    getTarget()->setScaleX(std::lerp(start.x, end.x, t));
    getTarget()->setScaleY(std::lerp(start.y, end.y, t));
}

}  // namespace engine
