#include "engine/actions/JumpTo.h"

#include <cmath>

#include "engine/base/RefPtr.h"

namespace engine {

JumpTo* JumpTo::create(float seconds, const Vec2& end, float height, int jumps) {
    auto* action = new JumpTo();
    action->height = height;
    action->jumps = jumps;
    return finishCreate(action, action->initWithEnd(seconds, end));
}

JumpTo* JumpTo::clone() const { return create(getDuration(), end, height, jumps); }

void JumpTo::update(float t) {
    const float progress = t * static_cast<float>(jumps);
    const float jumpProgress = progress - std::floor(progress);
    moveToOffset(delta * t + Vec2(0, 4 * height * jumpProgress * (1 - jumpProgress)));
}

}  // namespace engine
