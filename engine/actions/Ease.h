#pragma once

#include "engine/actions/Easing.h"
#include "engine/actions/TimedAction.h"
#include "engine/base/RefPtr.h"

namespace engine {

// Bends the progress of one action, a sequence or a group: `Ease::create(move, Easing::sineOut)`.
class Ease : public TimedAction {
public:
    // Null without an action; an empty function leaves the progress as it is.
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
