#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

// Moves a node round a fixed centre; positive angles turn clockwise.
class ArcByAction : public engine::TimedAction {
public:
    static ArcByAction* create(float duration, const engine::Vec2& center, float radians);
    bool initWithDuration(float duration, const engine::Vec2& center, float radians);

    ArcByAction* clone() const override;
    ArcByAction* reverse() const;
    void startWithTarget(engine::Node* target) override;
    void update(float t) override;

private:
    engine::Vec2 start, center;
    float radians = 0;
};
