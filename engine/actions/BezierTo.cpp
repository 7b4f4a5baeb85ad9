#include "engine/actions/BezierTo.h"

#include "engine/base/RefPtr.h"

namespace engine {

BezierTo* BezierTo::create(float seconds, const Vec2& control1, const Vec2& control2, const Vec2& end) {
    auto* action = new BezierTo();
    action->control1 = control1;
    action->control2 = control2;
    return finishCreate(action, action->initWithEnd(seconds, end));
}

BezierTo* BezierTo::clone() const { return create(getDuration(), control1, control2, end); }

void BezierTo::startWithTarget(Node* target) {
    MoveTo::startWithTarget(target);
    offset1 = control1 - start;
    offset2 = control2 - start;
}

void BezierTo::update(float t) {
    const float rest = 1 - t;
    moveToOffset(3 * rest * rest * t * offset1 + 3 * rest * t * t * offset2 + t * t * t * delta);
}

}  // namespace engine
