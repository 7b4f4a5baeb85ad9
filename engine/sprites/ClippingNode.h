#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

// Draws its children only where another node, the stencil, has drawn; when inverted, only where it hasn't. Clipping
// nodes may be nested, also inside clipping rectangles. Without a stencil no children are drawn, or all when inverted.
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);

    // The stencil isn't a child, but it enters and exits with this node, and its position is relative to this node.
    void setStencil(Node* stencil);
    void setInverted(bool on);

    // At 1, the default, the stencil's pictures count as full rectangles. Below 1, only their texels with a higher
    // alpha count.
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
