#include "engine/actions/TintTo.h"

#include "engine/actions/Channel.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

TintTo* TintTo::create(float seconds, const Color3& color) {
    auto* action = new TintTo();
    action->end = color;
    return finishCreate(action, action->initWithDuration(seconds));
}

TintTo* TintTo::clone() const { return create(getDuration(), end); }

void TintTo::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    start = target->getColor();
}

void TintTo::update(float t) {
    getTarget()->setColor({channelAt(start.r, end.r, t), channelAt(start.g, end.g, t), channelAt(start.b, end.b, t)});
}

}  // namespace engine
