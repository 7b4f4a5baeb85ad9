#pragma once

#include "engine/actions/TimedAction.h"

namespace engine {

// Waits, between the other parts of a sequence.
class Delay : public TimedAction {
public:
    static Delay* create(float seconds);
    Delay* clone() const override;
    void update(float t) override;
};

}  // namespace engine
