#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"

// The words "30% off" on a badge, in two lines with the node's position between them. In Chinese it is one line, which
// tells how many tenths of the price are left.
class DiscountLabel : public engine::Node {
public:
    static DiscountLabel* create(int percent, float size, const TextStyle& style, float maxWidth);

    using engine::Node::init;
    bool init(int percent, float size, const TextStyle& style, float maxWidth);
};
