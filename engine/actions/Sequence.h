#pragma once

#include <vector>

#include "engine/actions/CombinedAction.h"

namespace engine {

// Runs its parts one after another. Time left over from one goes into the next, so the parts take exactly the sum of
// their times. Null entries are skipped; one part or none is legal.
class Sequence : public CombinedAction {
public:
    static Sequence* create(std::initializer_list<TimedAction*> actions);
    static Sequence* create(const Vector<TimedAction*>& actions);

    Sequence* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    std::vector<double> ends;   // when each part ends, in seconds from the start
    int current = 0;
};

}  // namespace engine
