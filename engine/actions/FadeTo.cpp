#include "engine/actions/FadeTo.h"

#include "engine/actions/Channel.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

FadeTo* FadeTo::create(float seconds, uint8_t opacity) {
    auto* action = new FadeTo();
    action->end = opacity;
    return finishCreate(action, action->initWithDuration(seconds));
}

FadeTo* FadeTo::clone() const { return create(getDuration(), end); }

void FadeTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = target->getOpacity();
}

void FadeTo::update(float t) { getTarget()->setOpacity(channelAt(start, end, t)); }

}  // namespace engine
