#pragma once

#include "engine/scene/Node.h"
#include "ui/labels/TextEffect.h"

// "30% off" in two lines, around its own place on a badge. Chinese names the tenths of the price that are left.
class DiscountLabel : public engine::Node {
public:
    static DiscountLabel* create(int percent, float size, const TextStyle& style, float maxWidth);

    using engine::Node::init;
    bool init(int percent, float size, const TextStyle& style, float maxWidth);
};
