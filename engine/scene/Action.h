#pragma once

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Something that a node does over time, such as moving. `Node::run` starts it; from then on the engine steps it once a
// frame, until it is done or stopped. Actions that end derive from `TimedAction`, endless ones directly from `Action`.
class Action : public Ref {
public:
    // An autoreleased copy, ready to start; null when it can't be copied.
    virtual Action* clone() const { return nullptr; }

    // Called at each start, by `run` or by the action that this one is a part of. Overrides call the base first.
    virtual void startWithTarget(Node* target);
    virtual void step(float dt) = 0;
    virtual bool isDone() const = 0;

    // Called once for each start, when the action is done or stopped. The target is still there.
    virtual void onStop() {}

    // Null before the start and after the end.
    Node* getTarget() const { return target; }

    // Seconds since the first step; 0 during that step.
    float getElapsed() const { return static_cast<float>(elapsed); }

    // -1 by default.
    void setTag(int newTag) { tag = newTag; }
    int getTag() const { return tag; }

    // From here on for the engine's own use.

    // Counts the time and calls `step`, the first time with 0 seconds.
    void advance(float dt);

    // Ends the action at once, even inside its own step. Does nothing when it has ended already.
    void finish();

private:
    Node* target = nullptr;
    double elapsed = 0;
    bool stepped = false;
    int tag = -1;
};

}  // namespace engine
