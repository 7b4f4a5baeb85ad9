#include "engine/sprites/ClippingNode.h"

#include "engine/render/Renderer.h"

namespace engine {

ClippingNode* ClippingNode::create(Node* stencil) {
    auto* node = new ClippingNode();
    node->setStencil(stencil);
    return finishCreate(node, node->init());
}

void ClippingNode::setStencil(Node* node) {
    if (node == stencil) return;
    if (stencil && stencil->isRunning()) stencil->onExit();
    stencil = node;
    if (stencil && isRunning()) {
        stencil->onEnter();
        stencil->finishEntering();
    }
}

void ClippingNode::setInverted(bool on) { inverted = on; }

void ClippingNode::setAlphaThreshold(float alpha) { alphaThreshold = alpha; }

void ClippingNode::onEnter() {
    Node::onEnter();
    if (stencil) stencil->onEnter();
}

void ClippingNode::onEnterTransitionDidFinish() {
    Node::onEnterTransitionDidFinish();
    if (stencil) stencil->finishEntering();
}

void ClippingNode::onExit() {
    if (stencil) stencil->onExit();
    Node::onExit();
}

void ClippingNode::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (!isVisible() || (!stencil && !inverted)) return;
    if (!stencil) return Node::visit(renderer, parentTransform, parentFlags);

    renderer->beginMask(inverted, alphaThreshold);
    stencil->visit(renderer, parentTransform * getLocalTransform(), parentFlags | kTransformChanged);
    renderer->endMask();
    Node::visit(renderer, parentTransform, parentFlags);
    renderer->removeMask();
}

}  // namespace engine
