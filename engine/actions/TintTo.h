#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Color.h"

namespace engine {

// Changes a node's own colour.
class TintTo : public TimedAction {
public:
    static TintTo* create(float seconds, const Color3& color);
    TintTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    Color3 start, end;
};

}  // namespace engine
