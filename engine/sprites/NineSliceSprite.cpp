#include "engine/sprites/NineSliceSprite.h"

#include <algorithm>

#include "engine/sprites/Sprite.h"

namespace engine {

namespace {

// A part of the picture along one axis, `from` to `to`, which is drawn in the node at `start` to `end`.
struct Slice {
    float from, to;
    float start, end;
};

// Cuts the slice to what trimming has left of the picture, `low` to `high`. False when nothing is left. A slice
// without length isn't cut: the texels at its position are stretched.
bool cutToTrimmed(Slice& slice, float low, float high) {
    const float from = std::max(slice.from, low), to = std::min(slice.to, high);
    if (to < from || (to == from && slice.from != slice.to)) return false;
    if (slice.from == slice.to) return true;
    const float stretch = (slice.end - slice.start) / (slice.to - slice.from);
    slice = {from, to, slice.start + (from - slice.from) * stretch, slice.end - (slice.to - to) * stretch};
    return true;
}

// The three slices of an axis: two caps of fixed length, which shrink when they don't fit, and what is left between.
std::array<Slice, 3> slice(float picture, float firstCap, float lastCap, float length) {
    const float caps = firstCap + lastCap;
    const float shrink = caps > length ? std::max(0.0f, length) / caps : 1;
    const float start = firstCap * shrink, end = std::max(0.0f, length) - lastCap * shrink;
    return {{{0, firstCap, 0, start},
             {firstCap, picture - lastCap, start, end},
             {picture - lastCap, picture, end, std::max(0.0f, length)}}};
}

}  // namespace

NineSliceSprite* NineSliceSprite::create(const std::string& file, const Rect& insets) {
    return createLike(Sprite::create(file), insets);
}

NineSliceSprite* NineSliceSprite::createWithSpriteFrameName(const std::string& name, const Rect& insets) {
    return createLike(Sprite::createWithSpriteFrameName(name), insets);
}

NineSliceSprite* NineSliceSprite::createLike(const Sprite* picture, const Rect& insets) {
    if (!picture) return nullptr;
    auto* sprite = new NineSliceSprite();
    return finishCreate(sprite, sprite->initWithFrame(picture->getSpriteFrame(), insets));
}

bool NineSliceSprite::initWithFrame(SpriteFrame* shown, const Rect& middle) {
    if (!Node::init()) return false;
    frame = shown;

    const Size size = frame->getOriginalSize();
    insets = middle;
    if (insets == Rect{}) insets = {{size.width / 3, size.height / 3}, {size.width / 3, size.height / 3}};
    insets.origin = glm::clamp(insets.origin, Vec2(0), Vec2(size.width, size.height));
    insets.size.width = std::clamp(insets.size.width, 0.0f, size.width - insets.origin.x);
    insets.size.height = std::clamp(insets.size.height, 0.0f, size.height - insets.origin.y);

    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    return true;
}

void NineSliceSprite::setFlippedY(bool on) { flippedY = on; }

void NineSliceSprite::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    const Size picture = frame->getOriginalSize(), size = getContentSize();
    const Rect trimmed = frame->getTrimmedRect();
    const float top = insets.origin.y, bottom = picture.height - top - insets.size.height;
    const float right = picture.width - insets.origin.x - insets.size.width;

    mesh.clear();
    for (Slice row : slice(picture.height, bottom, top, size.height)) {
        if (!cutToTrimmed(row, trimmed.origin.y, trimmed.origin.y + trimmed.size.height)) continue;
        if (flippedY) {
            row.start = size.height - row.start;
            row.end = size.height - row.end;
        }
        for (Slice column : slice(picture.width, insets.origin.x, right, size.width)) {
            if (!cutToTrimmed(column, trimmed.origin.x, trimmed.origin.x + trimmed.size.width)) continue;
            mesh.add({{{{column.start, row.start}, frame->getTexCoord({column.from, row.from}), {}},
                       {{column.end, row.start}, frame->getTexCoord({column.to, row.from}), {}},
                       {{column.start, row.end}, frame->getTexCoord({column.from, row.to}), {}},
                       {{column.end, row.end}, frame->getTexCoord({column.to, row.to}), {}}}});
        }
    }
    mesh.draw(this, renderer, frame->getTexture(), transform);
}

}  // namespace engine
