#include "engine/sprites/Sprite.h"

#include <cmath>
#include <utility>

#include "engine/base/Log.h"
#include "engine/render/Renderer.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"

namespace engine {

namespace {
SpriteFrame* createWholeFrame(Texture* texture) {
    if (!texture) return nullptr;
    const Size pixels{static_cast<float>(texture->getPixelWidth()), static_cast<float>(texture->getPixelHeight())};
    return SpriteFrame::create(texture, {{0, 0}, pixels});
}

SpriteFrame* findFrame(const std::string& name) {
    SpriteFrame* frame = SpriteFrameCache::getFrame(name);
    if (!frame) Log::writeOnce("Warning: there is no sprite frame %s", name.c_str());
    return frame;
}
}  // namespace

Sprite::Sprite() = default;
Sprite::~Sprite() = default;

Sprite* Sprite::create() { return createRef<Sprite>(); }

Sprite* Sprite::create(const std::string& file) {
    auto* sprite = new Sprite;
    return finishCreate(sprite, sprite->initWithFile(file));
}

Sprite* Sprite::createWithSpriteFrameName(const std::string& name) { return create(findFrame(name)); }

Sprite* Sprite::create(SpriteFrame* frame) {
    if (!frame) return nullptr;
    auto* sprite = new Sprite;
    return finishCreate(sprite, sprite->initWithSpriteFrame(frame));
}

Sprite* Sprite::create(Texture* texture) { return create(createWholeFrame(texture)); }

bool Sprite::init() {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    return true;
}

bool Sprite::initWithFile(const std::string& file) {
    return initWithSpriteFrame(createWholeFrame(TextureCache::load(file)));
}

bool Sprite::initWithSpriteFrame(SpriteFrame* shown) {
    if (!Sprite::init() || !shown) return false;
    setSpriteFrame(shown);
    return true;
}

void Sprite::setTexture(const std::string& file) { setSpriteFrame(createWholeFrame(TextureCache::load(file))); }

Texture* Sprite::getTexture() const { return frame ? frame->getTexture() : nullptr; }

void Sprite::setSpriteFrame(const std::string& name) { setSpriteFrame(findFrame(name)); }

void Sprite::setSpriteFrame(SpriteFrame* shown) {
    if (!shown) return;
    frame = shown;
    quadDirty = true;
    setContentSize(shown->getOriginalSize());
}

SpriteFrame* Sprite::getSpriteFrame() const { return frame; }

void Sprite::setFlippedX(bool on) {
    flippedX = on;
    quadDirty = true;
}

void Sprite::setFlippedY(bool on) {
    flippedY = on;
    quadDirty = true;
}

void Sprite::draw(Renderer* renderer, const Mat4& transform, uint32_t flags) {
    if (!frame) return;
    const bool quadChanged = std::exchange(quadDirty, false);
    if (quadChanged) updateQuad();
    if (quadChanged || (flags & kTransformChanged)) updatePositions(transform);
    if (!renderer->isOnScreen(low, high)) return;

    for (Vertex& vertex : vertices) vertex.color = getDisplayed();
    renderer->addQuad(frame->getTexture(), getProgramState(), getBlend(), vertices);
}

// Computes the corners of the picture in the sprite's own points, and their texture coordinates.
void Sprite::updateQuad() {
    const Rect part = frame->getTrimmedRect();
    const Size whole = frame->getOriginalSize();
    const Vec2 ends[] = {part.origin, part.origin + Vec2(part.size.width, part.size.height)};
    for (int i = 0; i < 4; ++i) vertices[i].texCoord = frame->getTexCoord({ends[i % 2].x, ends[i / 2].y});
    for (int i = 0; i < 2; ++i) {
        corners[i] = {flippedX ? whole.width - ends[i].x : ends[i].x, flippedY ? whole.height - ends[i].y : ends[i].y};
    }
}

void Sprite::updatePositions(const Mat4& transform) {
    const Vec2 x(transform[0]), y(transform[1]);
    const Vec2 corner = Vec2(transform[3]) + x * corners[0].x + y * corners[0].y;
    const Vec2 across = x * (corners[1].x - corners[0].x), up = y * (corners[1].y - corners[0].y);
    vertices[0].position = corner;
    vertices[1].position = corner + across;
    vertices[2].position = corner + up;
    vertices[3].position = corner + across + up;

    const Vec2 middle = corner + (across + up) / 2.0f;
    const Vec2 extent(std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y));
    low = middle - extent / 2.0f;
    high = middle + extent / 2.0f;
}

}  // namespace engine
