#pragma once

#include "engine/actions/TimedAction.h"
#include "engine/base/Geometry.h"

namespace engine {

// Changes a node's content size by calling its `setContentSize` in every frame.
class ResizeTo : public TimedAction {
public:
    static ResizeTo* create(float seconds, const Size& size);
    ResizeTo* clone() const override;
    void startWithTarget(Node* target) override;
    void update(float t) override;

private:
    Size start, end;
};

}  // namespace engine
