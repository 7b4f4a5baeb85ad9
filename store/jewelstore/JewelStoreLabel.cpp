#include "store/jewelstore/JewelStoreLabel.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

JewelStoreLabel* JewelStoreLabel::create(int count) { return createRef<JewelStoreLabel>(count); }

std::string JewelStoreLabel::getDisplayString(int count) {
    std::string text = std::to_string(count);
    const int first = count < 0 ? 1 : 0;
    for (int at = static_cast<int>(text.size()) - 3; at > first; at -= 3) text.insert(at, " ");
    return text;
}

bool JewelStoreLabel::init(int count) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    const TextLook look{{255, 236, 25}, {201, 91, 11}, 5, {202, 88, 44}, 6};
    Node* row = AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName("BuyCoinAlert/jewel.png"),
                                        ScreenUtil::createNumber(std::to_string(count), 80, look)}, {px(8)});
    const Size size = row->getContentSize();
    row->setCascadesOpacity(true);
    addChild(row);
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    return true;
}
