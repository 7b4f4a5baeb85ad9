#include "store/dialogs/TipBubble.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

TipBubble* TipBubble::create(const std::string& frame, const Vec2& anchor, Node* words) {
    return createRef<TipBubble>(frame, anchor, words);
}

bool TipBubble::init(const std::string& frame, const Vec2& anchor, Node* words) {
    if (!Node::init()) return false;
    setCascadesOpacity(true);
    Sprite* background = ScreenUtil::addPicture(this, frame, {});
    const Size size = background->getContentSize();
    background->setPosition(size.getMiddle());
    setContentSize(size);
    setAnchor(anchor);
    addChild(words, 1);
    setVisible(false);
    return true;
}

void TipBubble::show() {
    if (shown) return;
    shown = true;
    stopActions();
    setScale(0);
    setOpacity(0);
    setVisible(true);
    run(Together::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut), FadeTo::create(0.2f, 255)}));
}

void TipBubble::hide() {
    if (!shown) return;
    shown = false;
    stopActions();
    setScale(1);
    setOpacity(255);
    run(Sequence::create({Together::create({ScaleTo::create(0.1f, 0.3f), FadeTo::create(0.1f, 0)}), Hide::create()}));
}

void TipBubble::toggle() {
    if (shown) hide();
    else show();
}
