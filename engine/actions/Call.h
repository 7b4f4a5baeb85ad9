#pragma once

#include <functional>

#include "engine/actions/TimedAction.h"

namespace engine {

// Calls a function, usually as a part of a `Sequence`. An empty function is skipped. Also the base of all actions
// without duration.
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
