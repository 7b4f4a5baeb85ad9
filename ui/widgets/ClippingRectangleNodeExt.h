#pragma once

#include "engine/scene/Node.h"

// Draws its children only inside a rectangle. If it is inside another one, only what is inside both rectangles is
// drawn. Rotated nodes aren't supported.
class ClippingRectangleNodeExt : public engine::Node {
public:
    static ClippingRectangleNodeExt* create(const engine::Rect& region);
    static ClippingRectangleNodeExt* create();

    const engine::Rect& getClippingRegion() const { return clippingRegion; }    // in the node's own points
    void setClippingRegion(const engine::Rect& region) { clippingRegion = region; }
    bool isClippingEnabled() const { return clippingEnabled; }                  // on by default
    void setClippingEnabled(bool on) { clippingEnabled = on; }

    engine::Rect getWorldClipBoundRect() const;
    static engine::Rect intsectRect(const engine::Rect& a, const engine::Rect& b);      // empty when they don't meet

    void onBeforeVisitScissorExt();
    void onAfterVisitScissorExt();
    void visit(engine::Renderer* renderer, const engine::Mat4& parentTransform, uint32_t parentFlags) override;

private:
    engine::Rect clippingRegion;
    bool clippingEnabled = true;

    // Set while the children are drawn: the clipping that was there before.
    bool outerActive = false;
    engine::Rect outerRect;
};
