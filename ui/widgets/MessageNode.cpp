#include "ui/widgets/MessageNode.h"

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

namespace {
constexpr int kMessageZ = 9999;

// The message that was shown last. Never destroyed: the GL may be gone when the process ends.
RefPtr<MessageNode>& current() {
    static auto* shared = new RefPtr<MessageNode>;
    return *shared;
}

void styleMessage(AutoLocalizeLabel* label) {
    const Color4 brown{140, 60, 2, 255};
    label->setTextColor({255, 255, 255, 255});
    label->setOutline(brown, static_cast<int>(px(4)));
    label->setShadow(brown, pxSize(0, -4));
}
}  // namespace

MessageNode* MessageNode::create(const std::string& text) { return createRef<MessageNode>(text); }

bool MessageNode::init(const std::string& text) {
    auto* label = AutoLocalizeLabel::createWithStringTTF(text, LanguageFitNumber::createPx(72), styleMessage);
    if (!Node::init() || !label) return false;
    label->setMaxLineWidth(0.7f * Director::getWindowSize().width);
    label->setAlign(Label::Align::Centre);

    const Size size = label->getContentSize();
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    label->setPosition(size.getMiddle());
    addChild(label);
    return true;
}

void MessageNode::show(Node* parent, const Vec2& position, const std::string& text) {
    if (!parent || text.empty()) return;
    if (current()) current()->removeFromParent();
    MessageNode* message = current() = create(text);
    if (!message) return;

    message->setPosition(position);
    message->setOpacity(0);
    parent->addChild(message, kMessageZ);
    message->run(MoveTo::create(2, position + px(0, 200)));
    message->run(Sequence::create({FadeTo::create(0.46f, 255), Delay::create(1.08f), FadeTo::create(0.46f, 0),
                                   Hide::create()}));
}

void MessageNode::show(const std::string& key) {
    show(Director::getScene(), {Director::getWindowSize().width / 2, px(940)}, ScreenUtil::getText(key));
}
