#pragma once

#include "engine/actions/Call.h"

namespace engine {

// Makes its node invisible.
class Hide : public Call {
public:
    static Hide* create();
    Hide* clone() const override;

protected:
    void execute() override;
};

}  // namespace engine
