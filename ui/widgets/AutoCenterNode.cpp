#include "ui/widgets/AutoCenterNode.h"

#include <algorithm>

using namespace engine;

AutoCenterNode* AutoCenterNode::create(const std::vector<Node*>& nodes, const std::vector<float>& gaps) {
    return createRef<AutoCenterNode>(nodes, gaps);
}

bool AutoCenterNode::init(const std::vector<Node*>& nodes, const std::vector<float>& between) {
    if (!Node::init() || nodes.empty() || between.size() + 1 != nodes.size()) return false;
    setCascadesOpacity(true);
    gaps = between;
    for (Node* node : nodes) addChild(node);
    arrange();
    return true;
}

void AutoCenterNode::arrange() {
    float height = 0;
    for (const Node* node : getChildren()) height = std::max(height, node->getContentSize().height);
    float x = 0;
    size_t gap = 0;
    for (Node* node : getChildren()) {
        const float width = node->getContentSize().width;
        node->setAnchor({0.5f, 0.5f});
        node->setPosition({x + width / 2, height / 2});
        x += width + (gap < gaps.size() ? gaps[gap++] : 0);
    }
    setContentSize({x, height});
}
