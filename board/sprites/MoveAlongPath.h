#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

// Takes an arrow of a belt to the next cell, while `TilesLayer` bends its way round the corners.
class MoveAlongPath : public engine::TimedAction {
public:
    static MoveAlongPath* create(float seconds, const engine::Vec2& point);
    MoveAlongPath* clone() const override;
    void startWithTarget(engine::Node* target) override;
    void update(float t) override;

private:
    engine::Vec2 end, start, delta, previous;
};
