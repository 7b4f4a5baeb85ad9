#pragma once

#include "engine/actions/Easing.h"
#include "engine/actions/TimedAction.h"
#include "engine/base/RefPtr.h"

namespace engine {

// Runs an action, which may be a `Sequence` or a `Together`, at a changing speed. For example,
// `Ease::create(move, Easing::sineOut)` slows down towards the end.
class Ease : public TimedAction {
public:
    // Null without an action. With an empty function the speed doesn't change.
    static Ease* create(TimedAction* action, EaseFunction function);

    Ease* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;
    void onStop() override;

private:
    RefPtr<TimedAction> action;
    EaseFunction function;
};

}  // namespace engine
