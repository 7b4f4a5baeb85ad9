#pragma once

#include "engine/actions/MoveTo.h"

namespace engine {

// Moves a node to a point in jumps of equal height.
class JumpTo : public MoveTo {
public:
    static JumpTo* create(float seconds, const Vec2& end, float height, int jumps);
    JumpTo* clone() const override;
    void update(float t) override;

private:
    float height = 0;
    int jumps = 0;
};

}  // namespace engine
