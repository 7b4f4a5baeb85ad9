#include "engine/sprites/RenderTexture.h"

#include <cmath>

#include "engine/render/Renderer.h"

namespace engine {

RenderTexture* RenderTexture::create(const Size& size) {
    auto* picture = new RenderTexture();
    return finishCreate(picture, picture->initWithSize(size));
}

bool RenderTexture::initWithSize(const Size& size) {
    if (!Node::init()) return false;
    const float scale = Texture::getContentScale();
    texture = Texture::createTarget(static_cast<int>(std::ceil(size.width * scale)),
                                    static_cast<int>(std::ceil(size.height * scale)));
    sprite = Sprite::create(texture);
    if (!sprite) return false;

    sprite->setFlippedY(true);                      // a picture that is drawn to has its bottom row first
    sprite->setAnchor({0, 0});
    setContentSize(size);
    addChild(sprite);
    return true;
}

void RenderTexture::drawNode(Node* node) {
    if (!node) return;
    Renderer::drawToTexture(texture, [node](Renderer* renderer) {
        node->visit(renderer, Mat4(1), Node::kTransformChanged | Node::kContentSizeChanged);
    });
}

Sprite* RenderTexture::getSprite() const { return sprite; }

}  // namespace engine
