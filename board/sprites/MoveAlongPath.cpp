#include "board/sprites/MoveAlongPath.h"

#include "board/sprites/ConveyorArrowSprite.h"

using namespace engine;

MoveAlongPath* MoveAlongPath::create(float seconds, const Vec2& point) {
    auto* action = new MoveAlongPath();
    action->end = point;
    return finishCreate(action, action->initWithDuration(seconds));
}

MoveAlongPath* MoveAlongPath::clone() const { return create(getDuration(), end); }

void MoveAlongPath::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    const auto* arrow = dynamic_cast<ConveyorArrowSprite*>(target);
    if (!arrow) return;
    start = previous = arrow->getPosition() - arrow->getOffsetForRound();
    delta = end - start;
}

void MoveAlongPath::update(float t) {
    auto* arrow = dynamic_cast<ConveyorArrowSprite*>(getTarget());
    if (!arrow) return;
    start += arrow->getPosition() - arrow->getOffsetForRound() - previous;     // other actions may have moved it
    previous = start + delta * t;
    arrow->setPosition(previous + arrow->getOffsetForRound());
}
