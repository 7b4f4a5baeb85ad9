#pragma once

#include "engine/actions/TimedAction.h"

namespace engine {

// Turns a node by an angle, which may be more than a whole turn.
class RotateBy : public TimedAction {
public:
    static RotateBy* create(float seconds, float degrees);
    RotateBy* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    float start = 0, delta = 0;
};

}  // namespace engine
