#pragma once

#include <functional>

#include "engine/actions/TimedAction.h"

namespace engine {

// Calls a function when its turn comes; an empty one is skipped. Also the base of every step that takes no time.
class Call : public TimedAction {
public:
    static Call* create(std::function<void()> function);
    Call* clone() const override;
    void update(float t) override;

protected:
    virtual void execute();

private:
    std::function<void()> function;
};

}  // namespace engine
