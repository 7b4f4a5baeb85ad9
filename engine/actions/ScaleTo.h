#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace engine {

// Scales a node from its present scale.
class ScaleTo : public TimedAction {
public:
    static ScaleTo* create(float seconds, float factor);
    static ScaleTo* create(float seconds, float x, float y);
    ScaleTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    Vec2 start, end;
};

}  // namespace engine
