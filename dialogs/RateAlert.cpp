#include "dialogs/RateAlert.h"

#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "engine/ui/SpriteMenuItem.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

RateAlert::RateAlert(RateAlertType type, const std::string& source)
    : AlertBase("AlertBG/BeginLevelAlertBG1.webp", {"AlertLayer/Other/RateAlert"}), type(type), source(source) {}

// Content

void RateAlert::build() {
    addCloseButton(px(1560, 1115));
    addPicture(type == kAskFeedback ? "RateAlert/bg1.png" : "RateAlert/bg2.png", {middle() - px(40), px(636)});
    switch (type) {
        case kAskRating: return buildRating();
        case kAskFeedback: return buildFeedback();
        default: return buildOpinion();
    }
}

// The middle of the speech bubble on the picture.
static Vec2 getTextPosition() { return px(1091, 623); }

static Node* createRow(const std::string& icon, AutoLocalizeLabel* words) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(icon);
    auto* row = AutoCenterNode::create({picture, words}, {px(20)});
    picture->setY(picture->getPosition().y - px(6));
    return row;
}

void RateAlert::buildOpinion() {
    addTitle("RateAlertText.Fun", {90, {{Thai, 95}, {French, 85}, {Korean, 80}}}, {middle(), px(1152)});
    addText("RateAlertText.Think", {72, {{Thai, 95}}}, TextEffect::Brown, getTextPosition(), {px(700), px(420)});
    AutoLocalizeLabel* dislike = ScreenUtil::createText(
        "RateAlertText.Dis", {100, {{{Portuguese, German}, 90}, {{Vietnamese, Italian, Spanish}, 78}, {Turkish, 74}}},
        TextEffect::RedButton);
    AutoLocalizeLabel* like = ScreenUtil::createText(
        "RateAlertText.Love", {100, {{Russian, 96}, {Japanese, 90}, {Spanish, 80}}}, TextEffect::GreenButton);
    addAnswer("red", createRow("RateAlert/dislike.png", dislike), px(-374), &RateAlert::dislikeAction);
    addAnswer("green", createRow("RateAlert/like.png", like), px(374), &RateAlert::likeAction);
}

void RateAlert::buildRating() {
    addTitle("RateAlertText.Rate", {90, {{Thai, 95}}}, {middle(), px(1152)});
    addPicture("RateAlert/star.png", getTextPosition() + px(0, 136));
    AutoLocalizeLabel* text = addText("RateAlertText.Help", {72, {{Thai, 85}, {{Turkish, Russian}, 60}}},
                                      TextEffect::Brown, getTextPosition() + px(0, 20), px(770));
    text->setAnchor({0.5f, 1});
    const TextSizes laterSizes(100, {{{Portuguese, Vietnamese, Turkish}, 90}, {Thai, 110}});
    addAnswer("green", ScreenUtil::createText("RateAlertText.Later", laterSizes, TextEffect::GreenButton),
              px(-374), &RateAlert::laterAction);
    addAnswer("blue",
              ScreenUtil::createText("RateAlertText.RateNow", {100, {{Vietnamese, 82}, {Turkish, 95}, {Thai, 110}}},
                                     TextEffect::BlueButton),
              px(374), &RateAlert::rateAction);
}

void RateAlert::buildFeedback() {
    addTitle("RateAlertText.Sorry", {90, {{Thai, 95}}}, {middle(), px(1152)});
    addText("RateAlertText.Contact",
            {72, {{Thai, 95}, {{Russian, Portuguese, German, Spanish, Italian, French, Vietnamese}, 60}}},
            TextEffect::Brown, getTextPosition(), {px(700), px(420)});
    addAnswer("green",
              ScreenUtil::createText("RateAlertText.Later", {100, {{{Korean, Vietnamese, Turkish}, 90}, {Thai, 110}}},
                                     TextEffect::GreenButton),
              px(-374), &RateAlert::laterAction);
    addAnswer("blue",
              ScreenUtil::createText("RateAlertText.ContactNow", {90, {{Vietnamese, 86},
                                                                       {{Turkish, Portuguese, Spanish, French}, 100},
                                                                       {Thai, 110}}},
                                     TextEffect::BlueButton),
              px(374), &RateAlert::contactAction);
}

// Plain buttons, which don't move under the finger.
void RateAlert::addAnswer(const std::string& color, Node* caption, float x, void (RateAlert::*action)()) {
    Sprite* plate = ScreenUtil::createPictureWith("AlertBase/btn_" + color + "_small.png", caption);
    auto* button = SpriteMenuItem::create(plate, nullptr, nullptr, [this, action](Ref*) { (this->*action)(); });
    button->setPosition({middle() + x, px(70)});
    menu->addChild(button);
}

// Answers

void RateAlert::askFurther(RateAlertType next) {
    SoundManager::playButtonEffect();
    RateAlert* further = create(next, source);
    handCallbacksTo(further);
    pushAlert(further, Animation::Left, Animation::Right);
}

void RateAlert::rateAction() {
    SoundManager::playButtonEffect();
    LMAppHelper::showStoreRate();
    dismiss();
}

// The dialog stays open while the player writes the e-mail.
void RateAlert::contactAction() {
    SoundManager::playButtonEffect();
    LMAppHelper::showContactEmail();
}

void RateAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    dismiss();
}
