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

// The position is relative to the anchor of the parent. A `Layer` has its anchor in its middle, so for nodes in a
// `Layer` callers pass half its size as the offset.
void FollowNode::step(float) {
    Node* parent = getTarget()->getParent();
    if (!followed || !parent) return;
    const Vec2 position = parent->toLocal(followed->toWorld(followed->getAnchorInPoints()));
    getTarget()->setPosition(position - parent->getAnchorInPoints() + offset);
}

bool FollowNode::isDone() const { return !followed || !getTarget()->isRunning() || !followed->isRunning(); }
