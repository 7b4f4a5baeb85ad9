#pragma once

#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"

namespace engine {

// A letter of a label with a life of its own. The label draws it, with its effects.
class LetterSprite : public Sprite {
public:
    static LetterSprite* create(int index);

    int getIndex() const { return index; }

    // Whether it stands in its place as if it were no sprite.
    bool isUnmoved(const Vec2& place) const;

    // From the letter's own points to those of the label.
    Vec2 toLabel(const Vec2& point) const;

    void draw(Renderer*, const Mat4&, uint32_t) override {}

private:
    int index = 0;
};

}  // namespace engine
