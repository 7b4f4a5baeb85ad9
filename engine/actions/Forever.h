#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/RefPtr.h"

namespace engine {

// Repeats an action until it is stopped. Time left over at the end of a round counts for the next, so it never drifts.
// It has no end, so it can't be a part of another action. To start it after a sequence, end the sequence with a `Call`
// that runs it.
class Forever : public Action {
public:
    // Null without an action.
    static Forever* create(TimedAction* action);

    Forever* clone() const override;
    void startWithTarget(Node* target) override;
    void step(float dt) override;
    bool isDone() const override { return false; }
    void onStop() override;

private:
    RefPtr<TimedAction> action;
    double time = 0;            // seconds since this round began
};

}  // namespace engine
