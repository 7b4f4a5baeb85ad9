#include "store/piggybank/screen/PiggyBankJewelBubble.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr const char* kCount = "count";
static constexpr TextLook kLook{{255, 241, 119}, {165, 17, 100}, 6};

static TimedAction* scaleTo(float seconds, float scale, EaseFunction ease) {
    return Ease::create(ScaleTo::create(seconds, scale), std::move(ease));
}

PiggyBankJewelBubble* PiggyBankJewelBubble::create(PiggyBankJewelBubbleType type, int count, int capacity) {
    return createRef<PiggyBankJewelBubble>(type, count, capacity);
}

bool PiggyBankJewelBubble::init(PiggyBankJewelBubbleType look, int count, int most) {
    if (!Node::init()) return false;
    type = look;
    capacity = most;
    shown = static_cast<float>(std::min(count, most));
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});
    const bool inBank = type == kPiggyBubbleBank;
    Sprite* background = ScreenUtil::addPicture(
        this, inBank ? "PiggyBankAlert/jewel_bubble.png" : "PiggyBankCollectAlert/text_bg.png", {});
    const Size size = background->getContentSize();
    setContentSize(size);
    background->setPosition(size.getMiddle());
    if (count < most) showJewelNode();
    else showFullLabel();
    return true;
}

// Content

void PiggyBankJewelBubble::showJewelNode() {
    if (jewelNode) return jewelNode->setVisible(true);
    const Size size = getContentSize();
    const Vec2 centre = size.getMiddle();
    jewelNode = Node::create();
    jewelNode->setCascadesOpacity(true);
    jewelNode->setContentSize(size);
    jewelNode->setAnchor({0.5f, 0.5f});
    jewelNode->setPosition(centre);
    addChild(jewelNode, 1);
    if (type == kPiggyBubbleBank) {
        ScreenUtil::addPicture(jewelNode, "PiggyBankAlert/jewel_icon.png", centre + px(-116, 4.5f));
        numberLabel = ScreenUtil::createNumber("0", 86, kLook);
        numberLabel->setPerfectWidth(px(210));
        numberLabel->setPosition(centre + px(59.5f, 12.5f));
        jewelNode->addChild(numberLabel);
    } else {
        ScreenUtil::addPicture(jewelNode, "PiggyBankCollectAlert/jewel.png", centre + px(-150, 18));
        digits = LMLabelSpriteFrame::create("0", "PiggyBankCollectAlert/Num/");
        digits->setAnchor({0.5f, 0.5f});
        digits->setPosition(centre + px(80, 26));
        jewelNode->addChild(digits);
    }
    setNumber();
}

void PiggyBankJewelBubble::setNumber() {
    const std::string text = std::to_string(static_cast<int>(shown));
    if (numberLabel) numberLabel->setString(text);
    if (!digits) return;
    digits->setString(text);
    const float width = digits->getContentSize().width, widest = px(310);
    digits->setScale(width > widest ? widest / width : 1);
}

void PiggyBankJewelBubble::showFullLabel() {
    if (fullLabel) return fullLabel->setVisible(true);
    const bool inBank = type == kPiggyBubbleBank;
    const Size size = getContentSize();
    fullLabel = ScreenUtil::addText(this, "PiggyBankText.Full", inBank ? 75 : 110, kLook,
                                    {size.width / 2 + px(8), size.height / 2 + px(inBank ? 17 : 28)});
    fullLabel->setPerfectWidth(size.width * 0.8f);
}

void PiggyBankJewelBubble::forceDisplayJewelsWhenFull() {
    alwaysNumbers = true;
    if (fullLabel) fullLabel->setVisible(false);
    showJewelNode();
}

void PiggyBankJewelBubble::runChangeToFullAction() {
    jewelNode->stopActions();
    jewelNode->setScale(1);
    jewelNode->run(Sequence::create({scaleTo(0.13f, 0.8f, Easing::sineIn), Hide::create()}));
    showFullLabel();
    fullLabel->setVisible(false);
    const float scale = fullLabel->getScale();
    fullLabel->setScale(0.8f * scale);
    fullLabel->run(Sequence::create({Delay::create(0.13f), Show::create(),
                                     scaleTo(0.17f, 1.2f * scale, Easing::sineOut),
                                     scaleTo(0.17f, 0.9f * scale, Easing::sineInOut),
                                     scaleTo(0.23f, scale, Easing::sineInOut)}));
}

// Counting

void PiggyBankJewelBubble::startUpdateJewels(int next) {
    next = std::min(next, capacity);
    const float difference = static_cast<float>(next) - shown;
    if (updating || difference <= 0) return;
    const float seconds = next < capacity ? 0.48f : type == kPiggyBubbleBank ? 1.2f : 0.36f;
    target = next;
    speed = difference / seconds;
    updating = true;
    schedule(kCount, 0, [this](float dt) { count(dt); });
}

void PiggyBankJewelBubble::count(float dt) {
    shown = std::min(shown + speed * dt, static_cast<float>(target));
    const int whole = static_cast<int>(shown);
    setNumber();
    const auto callback = countCallback;
    if (callback) callback(whole);
    if (whole >= target) stopUpdateJewels();
}

void PiggyBankJewelBubble::stopUpdateJewels() {
    if (!updating) return;
    updating = false;
    unschedule(kCount);
    if (static_cast<int>(shown) >= capacity && !alwaysNumbers) runChangeToFullAction();
}
