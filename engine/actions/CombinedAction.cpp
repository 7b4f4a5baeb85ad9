#include "engine/actions/CombinedAction.h"

namespace engine {

void CombinedAction::onStop() {
    for (TimedAction* part : parts) part->finish();
}

Vector<TimedAction*> CombinedAction::toVector(std::initializer_list<TimedAction*> actions) {
    Vector<TimedAction*> list;
    for (TimedAction* action : actions) list.add(action);
    return list;
}

void CombinedAction::setParts(const Vector<TimedAction*>& actions) {
    for (TimedAction* action : actions) {
        if (action) parts.add(action);
    }
}

Vector<TimedAction*> CombinedAction::cloneParts() const {
    Vector<TimedAction*> clones;
    for (const TimedAction* part : parts) clones.add(part->clone());
    return clones;
}

bool CombinedAction::updatePart(TimedAction* part, double seconds, bool over) {
    if (over) {
        part->update(1);
        part->finish();
    } else if (part->getDuration() > 0) {
        part->update(static_cast<float>(seconds / part->getDuration()));
    }
    return getTarget() != nullptr;
}

}  // namespace engine
