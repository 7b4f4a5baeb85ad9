#include "engine/actions/Together.h"

#include <algorithm>

namespace engine {

Together* Together::create(std::initializer_list<TimedAction*> actions) { return create(toVector(actions)); }

Together* Together::create(const Vector<TimedAction*>& actions) {
    auto* group = new Together();
    group->setParts(actions);

    float longest = 0;
    for (const TimedAction* part : group->parts) longest = std::max(longest, part->getDuration());
    return finishCreate(group, group->initWithDuration(longest));
}

Together* Together::clone() const { return create(cloneParts()); }

void Together::startWithTarget(Node* target) {
    CombinedAction::startWithTarget(target);
    for (TimedAction* part : parts) part->startWithTarget(target);
}

void Together::update(float t) {
    const double time = static_cast<double>(t) * getDuration();

    for (TimedAction* part : parts) {
        if (!part->getTarget()) continue;           // it has ended already
        // The longest parts wait for the last update, so that an easing can take them beyond their end and back.
        const float length = part->getDuration();
        const bool over = t == 1 || (length < getDuration() && time >= length - kTolerance);
        if (!updatePart(part, time, over)) return;
    }
}

}  // namespace engine
