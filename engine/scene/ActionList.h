#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/scene/Action.h"

namespace engine {

class Node;

// The actions of one node, in the order in which they were run. The list exists as long as there are any. Nodes step in
// the order in which they got their lists. Callbacks may run and stop actions of any node while these step.
class ActionList : public Ref {
public:
    // The node's list; a new one when it has none.
    static ActionList& get(Node* node);

    void add(Action* action);
    Action* find(int tag) const;                    // null when none
    void stop(Action* action);
    void stopAll();

    // One frame for all nodes.
    static void stepAll(float dt);

private:
    struct Entry {
        RefPtr<Action> action;                      // null when it has ended
        int64_t round;                              // the round in which it was added
    };

    explicit ActionList(Node* node) : node(node) {}
    void step(float dt);
    void leaveNodeWhenEmpty();

    Node* node;                                     // null when all actions have ended
    std::vector<Entry> entries;
};

}  // namespace engine
