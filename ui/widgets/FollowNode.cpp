#include "ui/widgets/FollowNode.h"

#include "engine/scene/Node.h"

using namespace engine;

FollowNode* FollowNode::create(Node* followed, const Vec2& offset) {
    auto* action = new FollowNode;
    return finishCreate(action, action->initWithTarget(followed, offset));
}

bool FollowNode::initWithTarget(Node* node, const Vec2& distance) {
    followed = node;
    offset = distance;
    return node != nullptr;
}

FollowNode::~FollowNode() = default;

void FollowNode::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    step(0);
}

// The position counts from the parent's anchor. In a `Layer`, which has it in its middle, the offset is half its size.
void FollowNode::step(float) {
    Node* parent = getTarget()->getParent();
    if (!followed || !parent) return;
    const Vec2 place = parent->toLocal(followed->toWorld(followed->getAnchorInPoints()));
    getTarget()->setPosition(place - parent->getAnchorInPoints() + offset);
}

bool FollowNode::isDone() const { return !followed || !getTarget()->isRunning() || !followed->isRunning(); }
