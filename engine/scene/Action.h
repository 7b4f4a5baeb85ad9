#pragma once

#include "engine/base/Ref.h"

namespace engine {

class Node;

// Something that a node does over time. `Node::run` starts it; from then on the layer steps it once a frame, until it
// is done or stopped. An action that ends derives from `TimedAction`, an endless one directly from here.
class Action : public Ref {
public:
    // Autoreleased, ready to start; null when it can't be copied.
    virtual Action* clone() const { return nullptr; }

    // Called once, by `run` or by the sequence whose turn it is. Overrides call the base first.
    virtual void startWithTarget(Node* target);
    virtual void step(float dt) = 0;
    virtual bool isDone() const = 0;

    // Once, when it is done or stopped; the target is still there.
    virtual void onStop() {}

    // Null before the start and after the end.
    Node* getTarget() const { return target; }

    // Seconds since the first step; 0 in it.
    float getElapsed() const { return static_cast<float>(elapsed); }

    // -1 at first.
    void setTag(int newTag) { tag = newTag; }
    int getTag() const { return tag; }

    // For the layer itself, from here on.

    // Counts the time and steps. The first step takes none.
    void advance(float dt);

    // Ends it at once, also inside its own step; without a target it has ended already.
    void finish();

private:
    Node* target = nullptr;
    double elapsed = 0;
    bool stepped = false;
    int tag = -1;
};

}  // namespace engine
