#include "ui/widgets/RoundEndProgress.h"

using namespace engine;

RoundEndProgress* RoundEndProgress::create(const std::string& frameName, const Rect& capInsets) {
    return createRef<RoundEndProgress>(frameName, capInsets);
}

bool RoundEndProgress::init(const std::string& frameName, const Rect& capInsets) {
    if (!Node::init()) return false;
    content = RoundEndScale9Sprite::create(frameName, capInsets);
    if (!content) return false;

    const Size size = content->getContentSize();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setCascadesColor(true);
    content->setPosition(size.getMiddle());
    addChild(content);
    return true;
}
