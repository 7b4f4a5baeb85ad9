#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

// Shakes a node around its position and puts it back at the end.
class Shake : public engine::TimedAction {
public:
    static Shake* create(float seconds, float amplitude) { return create(seconds, amplitude, amplitude); }
    static Shake* create(float seconds, float amplitudeX, float amplitudeY);
    Shake* clone() const override;
    void startWithTarget(engine::Node* target) override;
    void update(float t) override;
    void onStop() override;

private:
    engine::Vec2 amplitude, restPosition;
};
