#include "engine/actions/Sequence.h"

#include <algorithm>

namespace engine {

Sequence* Sequence::create(std::initializer_list<TimedAction*> actions) { return create(toVector(actions)); }

Sequence* Sequence::create(const Vector<TimedAction*>& actions) {
    auto* sequence = new Sequence();
    sequence->setParts(actions);

    double end = 0;
    for (const TimedAction* part : sequence->parts) sequence->ends.push_back(end += part->getDuration());
    return finishCreate(sequence, sequence->initWithDuration(static_cast<float>(end)));
}

Sequence* Sequence::clone() const { return create(cloneParts()); }

void Sequence::startWithTarget(Node* target) {
    CombinedAction::startWithTarget(target);
    current = 0;
}

void Sequence::update(float t) {
    const double whole = ends.empty() ? 0 : ends.back();
    const double time = t * whole;

    for (; current < parts.size(); ++current) {
        TimedAction* part = parts.at(current);
        if (!part->getTarget()) part->startWithTarget(getTarget());

        const double passed = current == 0 ? time : std::max(0.0, time - ends[current - 1]);
        // An easing can run beyond the end and come back, so a part that ends with the sequence is over only at `t` 1.
        const bool over = t == 1 || (ends[current] < whole && time >= ends[current] - kTolerance);
        if (!updatePart(part, passed, over) || !over) return;
    }
}

}  // namespace engine
