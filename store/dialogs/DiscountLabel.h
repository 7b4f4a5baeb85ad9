#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"

// The words "30% off" on a badge, in two lines. In Chinese it is one line, which tells how many tenths of the price
// are left.
class DiscountLabel : public engine::Node {
public:
    struct Line {
        float size;                                 // of the letters, for `px`
        float height;                               // above the node's position, for `px`; may be negative
    };

    static DiscountLabel* create(int percent, Line number, Line words, Line chinese, const TextStyle& style,
                                 float maxWidth);

    using engine::Node::init;
    bool init(int percent, Line number, Line words, Line chinese, const TextStyle& style, float maxWidth);
};
