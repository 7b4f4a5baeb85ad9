#pragma once

#include <initializer_list>

#include "engine/actions/TimedAction.h"
#include "engine/base/Vector.h"

namespace engine {

// The base class of `Sequence` and `Together`. It holds their parts, updates them, and ends each when its time is over.
class CombinedAction : public TimedAction {
public:
    void onStop() override;

protected:
    static Vector<TimedAction*> toVector(std::initializer_list<TimedAction*> actions);

    // Null entries are skipped.
    void setParts(const Vector<TimedAction*>& actions);
    Vector<TimedAction*> cloneParts() const;

    // Updates a part to this many seconds after its start. With `over` the part gets its last update and ends. False
    // when a callback of the part has stopped this whole action: then no other part may run.
    bool updatePart(TimedAction* part, double seconds, bool over);

    Vector<TimedAction*> parts;
};

}  // namespace engine
