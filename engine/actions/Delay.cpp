#include "engine/actions/Delay.h"

#include "engine/base/RefPtr.h"

namespace engine {

Delay* Delay::create(float seconds) {
    auto* action = new Delay();
    return finishCreate(action, action->initWithDuration(seconds));
}

Delay* Delay::clone() const { return create(getDuration()); }

void Delay::update(float) {}

}  // namespace engine
