#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

// Draws its children only where another node, the stencil, has drawn; or everywhere else when inverted. Clipping nodes
// may stand in one another and in clipping rectangles. Without a stencil nothing is drawn, or everything when inverted.
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);

    // The stencil is no child, but it enters, exits and is placed with this node.
    void setStencil(Node* stencil);
    void setInverted(bool on);

    // At 1, as at first, whole rectangles of pictures count as drawn; below 1, only their texels with more alpha than
    // this.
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
