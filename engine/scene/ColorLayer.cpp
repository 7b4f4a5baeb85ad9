#include "engine/scene/ColorLayer.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Director.h"

namespace engine {

ColorLayer* ColorLayer::create(const Color4& color) { return create(color, Director::getWindowSize()); }

ColorLayer* ColorLayer::create(const Color4& color, const Size& size) {
    auto* layer = new ColorLayer;
    return finishCreate(layer, layer->initWithColor(color, size));
}

bool ColorLayer::initWithColor(const Color4& color, const Size& size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    setColor({color.r, color.g, color.b});
    setOpacity(color.a);
    return true;
}

void ColorLayer::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    const Size size = getContentSize();
    if (getDisplayedOpacity() == 0 || !renderer->isOnScreen(transform, size)) return;

    const Vec2 origin(transform[3]), across(transform[0] * size.width), up(transform[1] * size.height);
    const Vec2 corners[] = {origin, origin + across, origin + up, origin + across + up};
    std::array<Vertex, 4> vertices;
    for (int i = 0; i < 4; ++i) vertices[i] = {corners[i], {}, getDisplayed()};
    renderer->addQuad(nullptr, getProgramState(), getBlend(), vertices);
}

}  // namespace engine
