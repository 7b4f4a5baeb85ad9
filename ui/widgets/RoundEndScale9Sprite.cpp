#include "ui/widgets/RoundEndScale9Sprite.h"

#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

RoundEndScale9Sprite* RoundEndScale9Sprite::create(const std::string& frameName, const Rect& capInsets) {
    return createRef<RoundEndScale9Sprite>(frameName, capInsets);
}

bool RoundEndScale9Sprite::init(const std::string& frameName, const Rect& insets) {
    if (!Node::init()) return false;
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
    capInsets = insets;

    Sprite* outline = SpriteUtil::createWithSpriteFrameName(frameName);
    outline->setAnchor({0, 0});
    clipping = ClippingNode::create(outline);
    clipping->setAlphaThreshold(0.5f);
    clipping->setCascadesOpacity(true);
    clipping->setCascadesColor(true);
    addChild(clipping);

    inner = SpriteUtil::createWithSpriteFrameName(frameName);
    inner->setAnchor({1, 0});
    clipping->addChild(inner);

    stretched = NineSliceSprite::createWithSpriteFrameName(frameName, insets);
    if (stretched) {
        stretched->setAnchor({0, 0});
        addChild(stretched);
    }
    setContentSize(outline->getContentSize());
    return true;
}

void RoundEndScale9Sprite::setContentSize(const Size& size) {
    Node::setContentSize(size);
    const bool isShort = size.width < 2 * capInsets.origin.x;
    clipping->setVisible(isShort);
    inner->setX(size.width);
    if (stretched) {
        stretched->setContentSize(size);
        stretched->setVisible(!isShort);
    }
    setX(size.width / 2 * getScale());
}
