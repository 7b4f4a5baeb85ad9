#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"

// The words "30% off" on a badge, in two lines. In Chinese it is one line, halfway between the two, which tells how many
// tenths of the price are left.
class DiscountLabel : public engine::Node {
public:
    struct Line {
        float size, height;                         // for `px`; the height is that above the node's position
    };

    static DiscountLabel* create(int percent, Line number, Line words, const TextStyle& style, float maxWidth);

    using engine::Node::init;
    bool init(int percent, Line number, Line words, const TextStyle& style, float maxWidth);
};
