#include "engine/sprites/Sprite.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/render/Renderer.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrame.h"
#include "engine/sprites/SpriteFrameCache.h"

namespace engine {

namespace {
constexpr uint16_t kQuadIndices[] = {0, 1, 2, 2, 1, 3};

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

void Sprite::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    if (!frame) return;
    const bool quadChanged = std::exchange(quadDirty, false);
    if (quadChanged) updateQuad();
    if (quadChanged || transform != shownTransform) updatePositions(transform);
    if (!renderer->isOnScreen(low, high)) return;

    const Color3 color = getDisplayedColor();
    const Color4 shown{color.r, color.g, color.b, getDisplayedOpacity()};
    for (Vertex& vertex : vertices) vertex.color = shown;
    renderer->addTriangles(frame->getTexture(), getProgramState(), getBlend(), vertices, kQuadIndices);
}

// Where the picture's corners stand in the sprite, and what they show of the texture.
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
    shownTransform = transform;
    const Vec2 across(transform[0]), up(transform[1]), origin(transform[3]);
    for (int i = 0; i < 4; ++i) {
        vertices[i].position = origin + across * corners[i % 2].x + up * corners[i / 2].y;
    }
    low = high = vertices[0].position;
    for (const Vertex& vertex : vertices) {
        low = glm::min(low, vertex.position);
        high = glm::max(high, vertex.position);
    }
}

}  // namespace engine
