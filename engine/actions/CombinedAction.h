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

    // Shows a part as it is so many seconds after its start; with `over` this is its end. False when it stopped the
    // whole action, of which nothing more may run.
    bool show(TimedAction* part, double seconds, bool over);

    Vector<TimedAction*> parts;
};

}  // namespace engine
