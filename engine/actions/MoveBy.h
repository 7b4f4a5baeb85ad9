#pragma once

#include "engine/actions/MoveTo.h"

namespace engine {

// Moves a node by an offset.
class MoveBy : public MoveTo {
public:
    static MoveBy* create(float seconds, const Vec2& offset);
    MoveBy* clone() const override;
    void startWithTarget(Node* target) override;

private:
    Vec2 offset;
};

}  // namespace engine
