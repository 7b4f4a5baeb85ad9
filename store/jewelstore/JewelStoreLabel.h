#pragma once

#include <string>

#include "engine/scene/Node.h"

// A jewel and a count.
class JewelStoreLabel : public engine::Node {
public:
    static JewelStoreLabel* create(int count);
    static std::string getDisplayString(int count);             // "12 000"

    using engine::Node::init;
    virtual bool init(int count);
};
