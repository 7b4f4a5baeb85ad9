#include "engine/text/LetterSprite.h"

#include <glm/trigonometric.hpp>

namespace engine {

LetterSprite* LetterSprite::create(int index) {
    auto* sprite = createRef<LetterSprite>();
    if (sprite) sprite->index = index;
    return sprite;
}

bool LetterSprite::isUnmoved(const Vec2& position) const {
    return getPosition() == position && getRotation() == 0 && getScaleX() == 1 && getScaleY() == 1 &&
           getAnchor() == Vec2(0.5f, 0.5f);
}

Vec2 LetterSprite::toLabel(const Vec2& point) const {
    const Vec2 scaled = (point - getAnchorInPoints()) * Vec2(getScaleX(), getScaleY());
    return getPosition() + rotatedAbout(scaled, {0, 0}, -glm::radians(getRotation()));
}

}  // namespace engine
