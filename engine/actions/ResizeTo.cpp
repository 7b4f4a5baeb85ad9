#include "engine/actions/ResizeTo.h"

#include <cmath>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

ResizeTo* ResizeTo::create(float seconds, const Size& size) {
    auto* action = new ResizeTo();
    action->end = size;
    return finishCreate(action, action->initWithDuration(seconds));
}

ResizeTo* ResizeTo::clone() const { return create(getDuration(), end); }

void ResizeTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = target->getContentSize();
}

void ResizeTo::update(float t) {
    getTarget()->setContentSize({std::lerp(start.width, end.width, t), std::lerp(start.height, end.height, t)});
}

}  // namespace engine
