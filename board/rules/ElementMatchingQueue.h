#pragma once

#include "engine/base/Vector.h"

class GroupMatchingElements;

// The matches that the board clears next, in order.
class ElementMatchingQueue : public engine::Ref {
public:
    static ElementMatchingQueue* create();
    ElementMatchingQueue();
    ~ElementMatchingQueue() override;

    void addGroupElements(GroupMatchingElements* group);        // null adds nothing
    int groupCount() const { return groups.size(); }
    GroupMatchingElements* getGroup(int index) const { return groups.at(index); }       // null when out of range
    void clear();

private:
    engine::Vector<GroupMatchingElements*> groups;
};
