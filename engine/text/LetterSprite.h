#pragma once

#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrame.h"

namespace engine {

// A letter of a label that can be moved, scaled and coloured by itself. The label draws it, with the label's effects.
class LetterSprite : public Sprite {
public:
    static LetterSprite* create(int index);

    int getIndex() const { return index; }

    // Whether the letter is still at its place in the text, neither scaled nor rotated.
    bool isUnmoved(const Vec2& position) const;

    // From the letter's own points to those of the label.
    Vec2 toLabel(const Vec2& point) const;

    void draw(Renderer*, const Mat4&, uint32_t) override {}

private:
    int index = 0;
};

}  // namespace engine
