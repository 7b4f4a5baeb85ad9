#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/scene/Action.h"

namespace engine {

class Node;

// The actions of one node, in the order in which `Node::run` got them. The list exists only while the node has
// actions. In each frame the oldest list steps first. Callbacks may run and stop actions of any node meanwhile.
class ActionList : public Ref {
public:
    // The node's list; a new one when it has none.
    static ActionList& get(Node* node);

    void add(Action* action);
    Action* find(int tag) const;                    // null when no action has this tag
    void stop(Action* action);
    void stopAll();

    // Steps the actions of all nodes by one frame.
    static void stepAll(float dt);

private:
    struct Entry {
        RefPtr<Action> action;                      // null when the action has ended
        int64_t round;                              // the `Round` in which it was added
    };

    explicit ActionList(Node* node) : node(node) {}
    void step(float dt);
    void leaveNodeWhenEmpty();

    Node* node;                                     // null when all actions have ended
    std::vector<Entry> entries;
};

}  // namespace engine
