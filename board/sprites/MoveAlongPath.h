#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

// Moves an arrow of a belt in a straight line to the next cell. In corners `TilesLayer` adds an offset to round them.
class MoveAlongPath : public engine::TimedAction {
public:
    static MoveAlongPath* create(float seconds, const engine::Vec2& point);
    MoveAlongPath* clone() const override;
    void startWithTarget(engine::Node* target) override;
    void update(float t) override;

private:
    engine::Vec2 end, start, delta, previous;
};
