#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"

// "30% off" on a badge, in two lines around its position. Chinese texts have one line, which names the tenths of the
// price that are left.
class DiscountLabel : public engine::Node {
public:
    static DiscountLabel* create(int percent, float size, const TextStyle& style, float maxWidth);

    using engine::Node::init;
    bool init(int percent, float size, const TextStyle& style, float maxWidth);
};
