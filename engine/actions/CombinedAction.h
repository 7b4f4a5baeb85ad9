#pragma once

#include <initializer_list>

#include "engine/actions/TimedAction.h"
#include "engine/base/Vector.h"

namespace engine {

// What sequences and groups share: their parts, each of which is started, shown and ended in its own time.
class CombinedAction : public TimedAction {
public:
    void onStop() override;

protected:
    static Vector<TimedAction*> toVector(std::initializer_list<TimedAction*> actions);

    // Null entries are skipped.
    void setParts(const Vector<TimedAction*>& actions);
    Vector<TimedAction*> cloneParts() const;

    // Shows a part as it is this many seconds after its start; with `over` it ends the part. False when a callback of
    // the part has stopped this whole action: then no other part may run.
    bool show(TimedAction* part, double seconds, bool over);

    Vector<TimedAction*> parts;
};

}  // namespace engine
