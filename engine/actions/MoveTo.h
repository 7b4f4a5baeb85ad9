#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace engine {

// Moves a node to a point. Like all moves it adds its own way to wherever others have moved the node meanwhile, so
// several at once add up, and a position set by hand shifts the end.
class MoveTo : public TimedAction {
public:
    static MoveTo* create(float seconds, const Vec2& end);
    bool initWithEnd(float seconds, const Vec2& end);

    MoveTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

protected:
    // Puts the node this far from the start, as shifted by others.
    void showOffset(const Vec2& offset);

    Vec2 start, delta, previous, end;
};

}  // namespace engine
