#include "engine/sprites/SpriteFrame.h"

namespace engine {

SpriteFrame* SpriteFrame::create(Texture* texture, const Rect& pixels) {
    return create(texture, Layout{pixels, {}, pixels.size, false});
}

SpriteFrame* SpriteFrame::create(Texture* texture, const Layout& layout) {
    if (!texture) return nullptr;
    auto* frame = new SpriteFrame;
    frame->texture = texture;
    frame->layout = layout;
    return finishCreate(frame, true);
}

Size SpriteFrame::getOriginalSize() const {
    const float scale = Texture::getContentScale();
    return {layout.originalSize.width / scale, layout.originalSize.height / scale};
}

Rect SpriteFrame::getTrimmedRect() const {
    const float scale = Texture::getContentScale();
    return {getTrimmedCorner() / scale, {layout.rect.size.width / scale, layout.rect.size.height / scale}};
}

Vec2 SpriteFrame::getTexCoord(const Vec2& point) const {
    const Vec2 inside = point * Texture::getContentScale() - getTrimmedCorner();
    const float fromTop = layout.rect.size.height - inside.y;
    const Vec2 pixel = layout.rect.origin + (layout.rotated ? Vec2(inside.y, inside.x) : Vec2(inside.x, fromTop));
    return pixel / Vec2(texture->getPixelWidth(), texture->getPixelHeight());
}

// Where the trimmed picture begins: pixels from the whole picture's bottom left corner.
Vec2 SpriteFrame::getTrimmedCorner() const {
    const Vec2 whole(layout.originalSize.width, layout.originalSize.height);
    return (whole - Vec2(layout.rect.size.width, layout.rect.size.height)) / 2.0f + layout.offset;
}

}  // namespace engine
