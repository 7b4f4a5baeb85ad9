#pragma once

#include "engine/actions/Call.h"

namespace engine {

// Takes its node out of its parent, with cleanup, so nothing after it runs.
class RemoveSelf : public Call {
public:
    static RemoveSelf* create();
    RemoveSelf* clone() const override;

protected:
    void execute() override;
};

}  // namespace engine
