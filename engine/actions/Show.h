#pragma once

#include "engine/actions/Call.h"

namespace engine {

// Makes its node visible.
class Show : public Call {
public:
    static Show* create();
    Show* clone() const override;

protected:
    void execute() override;
};

}  // namespace engine
