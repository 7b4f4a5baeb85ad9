#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"

// The words "30% off" on a badge, in two lines. In Chinese it is one line, which tells how many tenths of the price
// are left.
class DiscountLabel : public engine::Node {
public:
    struct Line {
        TextSizes size;
        float height;                               // above the node's position, for `px`; may be negative
    };

    static DiscountLabel* create(int percent, Line number, Line words, Line chinese, const TextStyle& style,
                                 float maxWidth);

    using engine::Node::init;
    bool init(int percent, Line number, Line words, Line chinese, const TextStyle& style, float maxWidth);
};
