#include "board/rules/ElementMatchingQueue.h"

#include "board/rules/GroupMatchingElements.h"

ElementMatchingQueue::ElementMatchingQueue() = default;
ElementMatchingQueue::~ElementMatchingQueue() = default;

ElementMatchingQueue* ElementMatchingQueue::create() { return engine::finishCreate(new ElementMatchingQueue(), true); }

void ElementMatchingQueue::addGroupElements(GroupMatchingElements* group) {
    if (group) groups.add(group);
}

void ElementMatchingQueue::clear() { groups.clear(); }
