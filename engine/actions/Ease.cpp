#include "engine/actions/Ease.h"

#include <utility>

namespace engine {

Ease* Ease::create(TimedAction* action, EaseFunction function) {
    if (!action) return nullptr;
    auto* ease = new Ease();
    ease->action = action;
    ease->function = std::move(function);
    return finishCreate(ease, ease->initWithDuration(action->getDuration()));
}

Ease* Ease::clone() const { return create(action->clone(), function); }

void Ease::startWithTarget(Node* target) {
    TimedAction::startWithTarget(target);
    action->startWithTarget(target);
}

void Ease::update(float t) { action->update(t == 1 || !function ? t : function(t)); }

void Ease::onStop() { action->finish(); }

}  // namespace engine
