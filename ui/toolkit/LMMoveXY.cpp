#include "ui/toolkit/LMMoveXY.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

using namespace engine;

namespace lumaro2d {

bool LMMoveAxis::init(float duration, float target) {
    Vec2 point;
    point[axis] = target;
    return initWithEnd(duration, point);
}

void LMMoveAxis::update(float t) {
    Vec2 position = getTarget()->getPosition();
    start[axis] += position[axis] - previous[axis];
    position[axis] = previous[axis] = start[axis] + delta[axis] * t;
    getTarget()->setPosition(position);
}

LMMoveX* LMMoveX::create(float duration, float x) {
    auto* action = new LMMoveX;
    return finishCreate(action, action->init(duration, x));
}

LMMoveX* LMMoveX::clone() const { return create(getDuration(), getEnd()); }

LMMoveY* LMMoveY::create(float duration, float y) {
    auto* action = new LMMoveY;
    return finishCreate(action, action->init(duration, y));
}

LMMoveY* LMMoveY::clone() const { return create(getDuration(), getEnd()); }

}  // namespace lumaro2d
