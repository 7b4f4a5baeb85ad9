#include "ui/widgets/ArcByAction.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

using namespace engine;

ArcByAction* ArcByAction::create(float duration, const Vec2& center, float radians) {
    auto* action = new ArcByAction;
    return finishCreate(action, action->initWithDuration(duration, center, radians));
}

bool ArcByAction::initWithDuration(float duration, const Vec2& point, float angle) {
    center = point;
    radians = angle;
    return TimedAction::initWithDuration(duration);
}

ArcByAction* ArcByAction::clone() const { return create(getDuration(), center, radians); }

ArcByAction* ArcByAction::reverse() const { return create(getDuration(), center, -radians); }

void ArcByAction::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = target->getPosition();
}

void ArcByAction::update(float t) { getTarget()->setPosition(rotatedAbout(start, center, -radians * t)); }
