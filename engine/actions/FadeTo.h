#pragma once

#include <cstdint>

#include "engine/actions/TimedAction.h"

namespace engine {

// Fades a node's own opacity: in with 255, out with 0.
class FadeTo : public TimedAction {
public:
    static FadeTo* create(float seconds, uint8_t opacity);
    FadeTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    uint8_t start = 0, end = 0;
};

}  // namespace engine
