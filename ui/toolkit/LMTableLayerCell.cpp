#include "ui/toolkit/LMTableLayerCell.h"

#include "engine/actions/FadeTo.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr float kFadeTime = 0.5f;
}  // namespace

LMTableLayerCell* LMTableLayerCell::create(const std::string& reuseIdentifier) {
    return createRef<LMTableLayerCell>(reuseIdentifier);
}

bool LMTableLayerCell::init(const std::string& identifier) {
    reuseIdentifier = identifier;
    return Node::init();
}

void LMTableLayerCell::setSelectedBGNode(Node* node) {
    if (node == selectedBG) return;
    if (selectedBG) removeChild(selectedBG);
    selectedBG = node;
    if (!node) return;
    node->setPositionedByAnchor(true);
    node->setAnchor({0, 0});
    node->setPosition({0, 0});
    selectedBGOpacity = node->getOpacity();
    if (!isSelected) node->setOpacity(0);
    addChild(node, -1);
}

void LMTableLayerCell::setSelected(bool selected, bool animated) {
    isSelected = selected;
    if (!selectedBG) return;
    const uint8_t opacity = selected ? selectedBGOpacity : 0;
    selectedBG->stopActions();
    if (animated) selectedBG->run(FadeTo::create(kFadeTime, opacity));
    else selectedBG->setOpacity(opacity);
}

void LMTableLayerCell::setContentSize(const Size& size) {
    Node::setContentSize(size);
    if (selectedBG) selectedBG->setContentSize(size);
}

}  // namespace lumaro2d
