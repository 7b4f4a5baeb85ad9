#include "ui/widgets/ClippingRectangleNodeExt.h"

#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "ui/toolkit/LMClipLayer.h"

using namespace engine;

ClippingRectangleNodeExt* ClippingRectangleNodeExt::create(const Rect& region) {
    ClippingRectangleNodeExt* node = create();
    if (node) node->setClippingRegion(region);
    return node;
}

ClippingRectangleNodeExt* ClippingRectangleNodeExt::create() { return createRef<ClippingRectangleNodeExt>(); }

Rect ClippingRectangleNodeExt::getWorldClipBoundRect() const {
    return lumaro2d::LMClipLayer::toWorldRect(this, clippingRegion);
}

Rect ClippingRectangleNodeExt::intsectRect(const Rect& a, const Rect& b) {
    if (a == Rect() || b == Rect() || !a.intersects(b)) return {};
    const auto getEnd = [](const Rect& rect) { return rect.origin + Vec2(rect.size.width, rect.size.height); };
    const Vec2 low = glm::max(a.origin, b.origin), high = glm::min(getEnd(a), getEnd(b));
    return {low, {high.x - low.x, high.y - low.y}};
}

void ClippingRectangleNodeExt::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (!isVisible()) return;
    if (!clippingEnabled) return Node::visit(renderer, parentTransform, parentFlags);
    renderer->add([this] { onBeforeVisitScissorExt(); });
    Node::visit(renderer, parentTransform, parentFlags);
    renderer->add([this] { onAfterVisitScissorExt(); });
}

void ClippingRectangleNodeExt::onBeforeVisitScissorExt() {
    if (!clippingEnabled) return;
    Window* window = Window::getCurrent();
    outerActive = window->isScissorEnabled();
    outerRect = window->getScissor();
    window->setScissorEnabled(true);
    window->setScissor(outerActive ? intsectRect(getWorldClipBoundRect(), outerRect) : getWorldClipBoundRect());
}

void ClippingRectangleNodeExt::onAfterVisitScissorExt() {
    if (!clippingEnabled) return;
    if (outerActive) Window::getCurrent()->setScissor(outerRect);
    else Window::getCurrent()->setScissorEnabled(false);
}
