#pragma once

#include <functional>

#include "engine/actions/TimedAction.h"

namespace engine {

// Changes a number from one value to another and gives it to a function in every frame.
class ValueTo : public TimedAction {
public:
    static ValueTo* create(float seconds, float from, float to, std::function<void(float)> function);
    ValueTo* clone() const override;
    void update(float t) override;

private:
    float from = 0, to = 0;
    std::function<void(float)> function;
};

}  // namespace engine
