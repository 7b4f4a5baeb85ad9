#pragma once

#include "engine/scene/Layer.h"

namespace lumaro2d {

// Draws its children only inside its own rectangle. If it is inside another clip layer, the rectangle of the outer one
// is ignored. Rotated layers aren't supported.
class LMClipLayer : public engine::Layer {
public:
    static LMClipLayer* create();                           // as large as the window
    static LMClipLayer* create(const engine::Size& size);
    bool init() override;
    virtual bool init(const engine::Size& size);

    void setClipToBounds(bool on) { clipToBounds = on; }    // on by default
    bool getClipTopBounds() const { return clipToBounds; }

    // What the children are cut to, in world points.
    virtual engine::Rect getWorldClipBoundRect() const { return toWorldRect(this, {{0, 0}, getContentSize()}); }

    // Converts a rectangle from a node's own points to world points. The node must not be rotated.
    static engine::Rect toWorldRect(const engine::Node* node, const engine::Rect& rect);

    void visit(engine::Renderer* renderer, const engine::Mat4& parentTransform, uint32_t parentFlags) override;

protected:
    // Run when the frame is drawn, before and after the children.
    virtual void onBeforeVisitScissor();
    virtual void onAfterVisitScissor();

private:
    bool clipToBounds = true;

    // Set while the children are drawn: this layer's rectangle, and the one that was set before.
    engine::Rect clipRect, outerRect;
    bool outerEnabled = false;
};

}  // namespace lumaro2d
