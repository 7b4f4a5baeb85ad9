#pragma once

#include <vector>

#include "engine/scene/Node.h"

// Nodes side by side, such as an icon and a number: `AutoCenterNode::create({icon, label}, {px(25)})`. The row is as
// large as they are together.
class AutoCenterNode : public engine::Node {
public:
    // Null unless there is exactly one gap fewer than nodes.
    static AutoCenterNode* create(const std::vector<engine::Node*>& nodes, const std::vector<float>& gaps);

    using engine::Node::init;
    bool init(const std::vector<engine::Node*>& nodes, const std::vector<float>& gaps);

    void arrange();                                 // places the nodes anew, after one has changed its size

private:
    std::vector<float> gaps;
};
