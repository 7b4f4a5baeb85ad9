#pragma once

#include "engine/scene/Action.h"

namespace engine {

// An action that ends. A new one overrides only `clone`, `startWithTarget` (base first) and `update`, which shows its
// progress. The engine counts the time, and a `Sequence` hands what is left of it to its next part.
class TimedAction : public Action {
public:
    // Always true. A duration below 0 counts as 0: the action is over in its first step.
    bool initWithDuration(float seconds);
    float getDuration() const { return duration; }

    // Autoreleased, ready to start.
    TimedAction* clone() const override = 0;

    void startWithTarget(Node* target) override;
    void step(float dt) override;
    bool isDone() const override { return over; }

    // Progress from 0 to 1; the last call is exactly 1. An easing may give values outside that range on the way.
    virtual void update(float t) = 0;

    // A moment counts as reached when it is less than these seconds away. Otherwise rounding alone could make a
    // sequence end a frame later than a single action of the same length.
    static constexpr double kTolerance = 1e-4;

private:
    float duration = 0;
    bool over = false;
};

}  // namespace engine
