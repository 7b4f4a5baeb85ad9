#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

// Draws its children only where another node, the stencil, has drawn; or everywhere else when inverted. Clipping
// nodes may stand in one another and in clipping rectangles. Without a stencil nothing is drawn, inverted everything.
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);

    // No child, but it enters, exits and is placed with this node.
    void setStencil(Node* stencil);
    void setInverted(bool on);

    // 1 at first: whole rectangles of pictures count. Below, only their texels with more alpha.
    void setAlphaThreshold(float alpha);

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExit() override;
    void visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) override;

private:
    RefPtr<Node> stencil;
    bool inverted = false;
    float alphaThreshold = 1;
};

}  // namespace engine
