#include "ui/topbar/CounterItem.h"

#include "engine/sprites/Sprite.h"
#include "framework/events/LMEventCenter.h"
#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

CounterItem::CounterItem() = default;

CounterItem::~CounterItem() = default;

bool CounterItem::initWithBackground(const std::string& frame, const Callback& callback) {
    if (!ScaleMenuItem::init(SpriteUtil::createWithSpriteFrameName(frame), nullptr, callback, false)) return false;
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    setScale(scale);
    setOriginScale(scale);
    return true;
}

void CounterItem::addPart(Node* part, const Vec2& position, int z) {
    part->setPosition(position);
    addChild(part, z);
}

LMLabelSpriteFrame* CounterItem::addDigits(const std::string& text, const std::string& prefix, const Vec2& position,
                                           int z) {
    auto* digits = LMLabelSpriteFrame::create(text, prefix);
    addPart(digits, position, z);
    return digits;
}

void CounterItem::fit(LMLabelSpriteFrame* digits, float maxWidth) {
    const float width = digits->getContentSize().width;
    digits->setScale(width > maxWidth ? maxWidth / width : 1);
}

// An empty sprite if the picture is missing.
ShineSprite* CounterItem::createIcon(const std::string& frame) {
    ShineSprite* icon = ShineSprite::createWithSpriteFrameName(frame);
    return icon ? icon : ShineSprite::createWithSpriteFrameName("");
}

Vec2 CounterItem::getWorldPosition(const Node* part) const {
    return part && part->getParent() ? part->getParent()->toWorld(part->getPosition()) : Vec2();
}

void CounterItem::slideIn(const Vec2& position) { slide(LMActionCommon::showTopButton(position)); }

void CounterItem::slideOut(const Vec2& position, float scale) { slide(LMActionCommon::hideTopButton(position, scale)); }

void CounterItem::slide(TimedAction* move) {
    stopActions();
    stopRemindAction();                             // restores the size if a finger has just left the button
    run(move);
}

// Starts the checks for a video again: they end when a dialog is removed, and the dialog may be shown again.
void CounterItem::onEnter() {
    ScaleMenuItem::onEnter();
    if (!hasPlus) return;
    checkVideoReminder();
    schedule("videoReminder", 0.5f, [this](float) { checkVideoReminder(); });
}

void CounterItem::onExit() {
    ScaleMenuItem::onExit();
    LMEventCenter::sharedInstance()->removeListener(this);
}

void CounterItem::addPlus(const Vec2& position, int z) {
    addPart(SpriteUtil::createWithSpriteFrameName("TopInfoNode/btn_plus.png"), position, z);
    hasPlus = true;
    checkVideoReminder();
}

void CounterItem::checkVideoReminder() {
    if (shouldRemindOfVideo()) showVideoReminder();
    else hiddenVideoReminder();
}

void CounterItem::showVideoReminder() {
    remindsOfVideo = true;
    if (!videoReminder) {
        videoReminder = UISpineLoader::sharedInstance()->getAnimation(UISpineFileID::ReddotAni);
        if (!videoReminder) return;
        videoReminder->setSkin("t");
        videoReminder->play("Num", true);
        addPart(videoReminder, px(367, 115), 99);
    }
    videoReminder->setVisible(true);
}

void CounterItem::hiddenVideoReminder() {
    remindsOfVideo = false;
    if (videoReminder) videoReminder->setVisible(false);
}
