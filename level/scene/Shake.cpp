#include "level/scene/Shake.h"

#include "engine/scene/Node.h"
#include "framework/values/LMRandom.h"

using namespace engine;

Shake* Shake::create(float seconds, float amplitudeX, float amplitudeY) {
    auto* action = new Shake();
    action->amplitude = {amplitudeX, amplitudeY};
    return finishCreate(action, action->initWithDuration(seconds));
}

Shake* Shake::clone() const { return create(getDuration(), amplitude.x, amplitude.y); }

void Shake::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    restPosition = target->getPosition();
}

void Shake::update(float) {
    using lumaro2d::LMRandom;
    const Vec2 offset(LMRandom::randomFloatRange(0, amplitude.x), LMRandom::randomFloatRange(0, amplitude.y));
    getTarget()->setPosition(restPosition + offset);
}

void Shake::onStop() { getTarget()->setPosition(restPosition); }
