#include "engine/actions/MoveBy.h"

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

MoveBy* MoveBy::create(float seconds, const Vec2& offset) {
    auto* action = new MoveBy();
    action->offset = offset;
    return finishCreate(action, action->initWithDuration(seconds));
}

MoveBy* MoveBy::clone() const { return create(getDuration(), offset); }

void MoveBy::startWithTarget(Node* target) {
    end = target->getPosition() + offset;
    MoveTo::startWithTarget(target);
}

}  // namespace engine
