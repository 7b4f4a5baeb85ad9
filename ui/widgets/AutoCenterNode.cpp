#include "ui/widgets/AutoCenterNode.h"

#include <algorithm>

using namespace engine;

AutoCenterNode* AutoCenterNode::create(const std::vector<Node*>& nodes, const std::vector<float>& gaps) {
    return createRef<AutoCenterNode>(nodes, gaps);
}

bool AutoCenterNode::init(const std::vector<Node*>& nodes, const std::vector<float>& gaps) {
    if (!Node::init() || nodes.empty() || gaps.size() + 1 != nodes.size()) return false;
    setCascadesOpacity(true);

    float height = 0;
    for (const Node* node : nodes) height = std::max(height, node->getContentSize().height);
    float x = 0;
    for (size_t i = 0; i < nodes.size(); ++i) {
        const float width = nodes[i]->getContentSize().width;
        nodes[i]->setAnchor({0.5f, 0.5f});
        nodes[i]->setPosition({x + width / 2, height / 2});
        addChild(nodes[i]);
        x += width + (i < gaps.size() ? gaps[i] : 0);
    }
    setContentSize({x, height});
    return true;
}
