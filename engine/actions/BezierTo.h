#pragma once

#include "engine/actions/MoveTo.h"

namespace engine {

// Moves a node along a cubic Bézier curve that begins at its present position. All points are in the parent's space.
class BezierTo : public MoveTo {
public:
    static BezierTo* create(float seconds, const Vec2& control1, const Vec2& control2, const Vec2& end);
    BezierTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    Vec2 control1, control2;
    Vec2 offset1, offset2;      // from the start to each control point
};

}  // namespace engine
