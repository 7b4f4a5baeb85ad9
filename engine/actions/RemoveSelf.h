#pragma once

#include "engine/actions/Call.h"

namespace engine {

// Removes its node from the parent, with cleanup, so later parts of the same sequence never run.
class RemoveSelf : public Call {
public:
    static RemoveSelf* create();
    RemoveSelf* clone() const override;

protected:
    void execute() override;
};

}  // namespace engine
