#include "engine/actions/ValueTo.h"

#include <cmath>
#include <utility>

#include "engine/base/RefPtr.h"

namespace engine {

ValueTo* ValueTo::create(float seconds, float from, float to, std::function<void(float)> function) {
    auto* action = new ValueTo();
    action->from = from;
    action->to = to;
    action->function = std::move(function);
    return finishCreate(action, action->initWithDuration(seconds));
}

ValueTo* ValueTo::clone() const { return create(getDuration(), from, to, function); }

void ValueTo::update(float t) {
    if (function) function(std::lerp(from, to, t));
}

}  // namespace engine
