#include "engine/actions/MoveTo.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

MoveTo* MoveTo::create(float seconds, const Vec2& end) {
    auto* action = new MoveTo();
    return finishCreate(action, action->initWithEnd(seconds, end));
}

bool MoveTo::initWithEnd(float seconds, const Vec2& point) {
    end = point;
    return initWithDuration(seconds);
}

MoveTo* MoveTo::clone() const { return create(getDuration(), end); }

void MoveTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = previous = target->getPosition();
    delta = end - start;
}

void MoveTo::update(float t) { moveToOffset(delta * t); }

void MoveTo::moveToOffset(const Vec2& offset) {
    Node* target = getTarget();
    start += target->getPosition() - previous;
    previous = start + offset;
    target->setPosition(previous);
}

}  // namespace engine
