#pragma once

#include "engine/actions/TimedAction.h"

namespace engine {

// Turns a node to an angle, the shortest way.
class RotateTo : public TimedAction {
public:
    static RotateTo* create(float seconds, float degrees);
    RotateTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    float start = 0, end = 0;
};

}  // namespace engine
