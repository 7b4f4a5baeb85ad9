#include "rooms/screen/BuildHelpLayer.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

BuildHelpLayer* BuildHelpLayer::create() { return createRef<BuildHelpLayer>(); }

BuildHelpLayer::BuildHelpLayer() {
    showingTime = 1.5f;
    figureScale = 1;
}

bool BuildHelpLayer::init() {
    if (!HelpLayerBase::init()) return false;
    show();
    maskLayer->stopActions();                       // the screen gets dark at once, and not quite as dark
    maskLayer->setOpacity(204);
    return true;
}

void BuildHelpLayer::build() {
    addFigure(UISpineFileID::CoinHelpAni, "CoinHelpAni", {0, 0});
    addBadge();
    addGoText();
    addGrowingCaption("CoinHelpText.Beat", 70, px(0, 194), 0.4f);
    addGrowingCaption("CoinHelpText.Earn", 70, px(594, -462), 0.6f);
    addGrowingCaption("CoinHelpText.Complete", 70, px(-594, -462), 0.7f);
    addSlidingTapHint();
}

// The badge comes up from below, goes a little too high and settles at its position.
void BuildHelpLayer::addBadge() {
    Node* badge = addLevelBadge(px(20, 500), 86);
    badge->setPosition(badge->getPosition() - px(50, 260));
    badge->setOpacity(0);
    badge->run(Together::create(
        {Sequence::create({ScaleTo::create(0.23f, 1.1f), ScaleTo::create(0.24f, 0.82f), ScaleTo::create(0.3f, 1.1f),
                           ScaleTo::create(0.33f, 1)}),
         Sequence::create({MoveBy::create(0.4f, px(50, 280)), MoveBy::create(0.37f, px(0, -40)),
                           MoveBy::create(0.33f, px(0, 20))}),
         Sequence::create({RotateBy::create(0.4f, -5), RotateBy::create(0.37f, 8), RotateBy::create(0.33f, -3)}),
         FadeTo::create(0.4f, 255)}));
}

void BuildHelpLayer::addGoText() {
    Node* text = ScreenUtil::addText(containerNode, "CoinHelpText.Go", {124, {{Japanese, 120}}}, kHeadingLook,
                                     px(0, -60));
    text->setScale(0.001f);
    text->run(Sequence::create({Delay::create(0.7f), ScaleTo::create(0.23f, 1.3f), ScaleTo::create(0.37f, 1)}));
}

void BuildHelpLayer::addSlidingTapHint() {
    const Vec2 place(0, px(90) - Director::getWindowSize().height / 2);
    Node* hint = ScreenUtil::addText(containerNode, "Common.TapToContinue", 70,
                                     TextLook{{255, 255, 255}, {52, 139, 7}, 5}, place - px(0, 100));
    hint->setOpacity(0);
    hint->run(Sequence::create(
        {Delay::create(1.1f), Together::create({Ease::create(MoveTo::create(0.2f, place), Easing::sineOut),
                                                Ease::create(FadeTo::create(0.2f, 255), Easing::sineOut)})}));
}

void BuildHelpLayer::playExit() {
    auto* vanish = Together::create({FadeTo::create(0.1f, 0), ScaleTo::create(0.1f, 0.8f)});
    containerNode->run(Sequence::create({ScaleTo::create(0.2f, 1.1f), vanish}));
    Entrance::fadeOut(maskLayer, 0, 0.4f);
}

bool BuildHelpLayer::onTouchBegan(Touch*, Event*) {
    dismiss();
    return true;
}

void BuildHelpLayer::didDismiss() { removeFromParent(); }
