#include "engine/actions/Call.h"

#include <utility>

#include "engine/base/RefPtr.h"

namespace engine {

Call* Call::create(std::function<void()> function) {
    auto* action = new Call();
    action->function = std::move(function);
    return finishCreate(action, true);
}

Call* Call::clone() const { return create(function); }

void Call::update(float) { execute(); }

void Call::execute() {
    if (function) function();
}

}  // namespace engine
