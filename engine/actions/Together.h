#pragma once

#include "engine/actions/CombinedAction.h"

namespace engine {

// Runs its parts at the same time and ends with the longest. Null entries are skipped; one part or none is legal.
class Together : public CombinedAction {
public:
    static Together* create(std::initializer_list<TimedAction*> actions);
    static Together* create(const Vector<TimedAction*>& actions);

    Together* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;
};

}  // namespace engine
