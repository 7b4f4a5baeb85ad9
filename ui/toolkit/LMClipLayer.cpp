#include "ui/toolkit/LMClipLayer.h"

#include "engine/platform/Window.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Director.h"

using namespace engine;

namespace lumaro2d {

namespace {
void setScissor(const Rect& points) {
    Window* window = Window::getCurrent();
    window->setScissor(points);
    if (!Renderer::isDrawingToTexture()) return;

    // `Window::setScissor` adds the offset and scale of the window, which don't apply when drawing into a texture.
    const auto toPixels = [](float length) { return static_cast<int>(length * Texture::getContentScale()); };
    window->setScissorInPixels(toPixels(points.origin.x), toPixels(points.origin.y), toPixels(points.size.width),
                               toPixels(points.size.height));
}
}  // namespace

LMClipLayer* LMClipLayer::create() { return createRef<LMClipLayer>(); }

LMClipLayer* LMClipLayer::create(const Size& size) { return createRef<LMClipLayer>(size); }

bool LMClipLayer::init() { return init(Director::getWindowSize()); }

bool LMClipLayer::init(const Size& size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    return true;
}

Rect LMClipLayer::toWorldRect(const Node* node, const Rect& rect) {
    Vec2 scale(1, 1);
    for (const Node* each = node; each; each = each->getParent()) scale *= Vec2(each->getScaleX(), each->getScaleY());
    return {node->toWorld(rect.origin), {rect.size.width * scale.x, rect.size.height * scale.y}};
}

void LMClipLayer::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (!isVisible()) return;
    if (!clipToBounds) return Layer::visit(renderer, parentTransform, parentFlags);
    renderer->add([this] { onBeforeVisitScissor(); });
    Layer::visit(renderer, parentTransform, parentFlags);
    renderer->add([this] { onAfterVisitScissor(); });
}

void LMClipLayer::onBeforeVisitScissor() {
    Window* window = Window::getCurrent();
    clipRect = getWorldClipBoundRect();
    outerRect = window->getScissor();
    outerEnabled = window->isScissorEnabled();
    if (!outerEnabled) window->setScissorEnabled(true);
    if (!outerEnabled || clipRect != outerRect) setScissor(clipRect);
}

void LMClipLayer::onAfterVisitScissor() {
    if (!outerEnabled) Window::getCurrent()->setScissorEnabled(false);
    else if (clipRect != outerRect) setScissor(outerRect);
}

}  // namespace lumaro2d
