#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace engine {

// Moves a node to a point. Like all moves it adds its own steps to the node's present position, so several moves at
// once add up, and a position that is set meanwhile shifts the end.
class MoveTo : public TimedAction {
public:
    static MoveTo* create(float seconds, const Vec2& end);
    bool initWithEnd(float seconds, const Vec2& end);

    MoveTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

protected:
    // Puts the node at this offset from its start, plus whatever others have moved it by meanwhile.
    void moveToOffset(const Vec2& offset);

    Vec2 start, delta, previous, end;
};

}  // namespace engine
