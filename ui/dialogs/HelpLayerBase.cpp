#include "ui/dialogs/HelpLayerBase.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static constexpr uint8_t kShadowOpacity = 229;

HelpLayerBase::HelpLayerBase() : figureScale(DeviceUtil::getAlertScaleForPad()) {}

HelpLayerBase::~HelpLayerBase() {
    for (const UISpineFileID file : figures) UISpineLoader::sharedInstance()->unload(file);
}

bool HelpLayerBase::init() {
    if (!LMLayerBase::init()) return false;
    maskLayer = ColorLayer::create({0, 0, 0, kShadowOpacity});
    addChild(maskLayer);

    containerNode = Node::create();
    containerNode->setCascadesOpacity(true);
    containerNode->setPosition(Director::getWindowSize().getMiddle());
    addChild(containerNode);
    build();
    setVisible(false);
    return true;
}

// Content

void HelpLayerBase::addTitle(const std::string& key, const TextSizes& sizes, float fromTop, const TextLook& look) {
    const Vec2 position(0, Director::getWindowSize().height / 2 - fromTop);
    AutoLocalizeLabel* title = ScreenUtil::addText(containerNode, key, sizes, look, position);
    addEntrance([=] { Entrance::slideIn(title, position, px(0, 300), 0.15f, 0.3f); });
}

void HelpLayerBase::addFigure(UISpineFileID file, const std::string& clip, const Vec2& position) {
    figures.push_back(file);
    UISpineAnimation* figure = ScreenUtil::createAnimation(file, clip, false);
    figure->setPosition(position);
    figure->setScale(figureScale);
    containerNode->addChild(figure, -1);
    addEntrance([=] { figure->play(clip, false); });
}

// The caption falls a little too far and settles.
AutoLocalizeLabel* HelpLayerBase::addCaption(const std::string& key, const TextSizes& sizes, const Vec2& position,
                                             float delay, const TextBounds& bounds) {
    const Vec2 place = position * figureScale;
    AutoLocalizeLabel* caption =
        ScreenUtil::addText(containerNode, key, sizes, TextLook{{255, 255, 255}}, place, bounds);
    addEntrance([=] {
        const auto fall = [](float seconds, const Vec2& end) {
            return Ease::create(MoveTo::create(seconds, end), Easing::sineInOut);
        };
        caption->stopActions();
        caption->setOpacity(0);
        caption->setPosition(place + px(0, 25));
        caption->run(Sequence::create(
            {Delay::create(delay), Together::create({fall(0.233f, place - px(0, 19)), FadeTo::create(0.233f, 255)}),
             fall(0.267f, place)}));
    });
    return caption;
}

// The caption comes from higher up and grows on its way.
void HelpLayerBase::addGrowingCaption(const std::string& key, const TextSizes& sizes, const Vec2& position, float delay,
                                      const TextBounds& bounds) {
    Node* caption = ScreenUtil::addText(containerNode, key, sizes, TextLook{{255, 255, 255}}, position, bounds);
    addEntrance([=] {
        const auto fall = [](const Vec2& end, float scale) {
            return Ease::create(Together::create({MoveTo::create(0.3f, end), ScaleTo::create(0.3f, scale),
                                                  FadeTo::create(0.3f, 255)}),
                                Easing::sineInOut);
        };
        caption->stopActions();
        caption->setOpacity(0);
        caption->setScale(0);
        caption->setPosition(position + px(0, 150));
        caption->run(Sequence::create({Delay::create(delay), fall(position - px(0, 10), 1.05f), fall(position, 1)}));
    });
}

AutoLocalizeLabel* HelpLayerBase::addLevelBadge(const Vec2& position, float size) {
    const TextLook look{{255, 162, 0}, {255, 255, 255}, 6, {116, 34, 9}, 8};
    AutoLocalizeLabel* badge = ScreenUtil::addText(containerNode, "Common.LevelCompleted", size, look,
                                                   position * figureScale, px(450));
    badge->setScale(figureScale);
    badge->setRotation(-3);
    return badge;
}

void HelpLayerBase::popUp(Node* badge, float delay) {
    const auto scale = [this](float seconds, float end) {
        return Ease::create(ScaleTo::create(seconds, end * figureScale), Easing::sineInOut);
    };
    badge->stopActions();
    badge->setOpacity(0);
    badge->setScale(0);
    badge->run(Sequence::create({Delay::create(delay),
                                 Together::create({scale(0.23f, 1.4f), FadeTo::create(0.23f, 255)}),
                                 scale(0.37f, 0.9f), scale(0.26f, 1)}));
}

void HelpLayerBase::addTapHint(float size, float height, float delay) {
    const TextLook look{{255, 255, 255}, {201, 91, 11}, 4};
    const Vec2 position(Director::getWindowSize().width / 2, height);
    tapLabel = ScreenUtil::addText(this, "Common.TapToContinue", size, look, position);
    addEntrance([=, this] { Entrance::fadeIn(tapLabel, delay); });
}

// Showing and dismissing

void HelpLayerBase::show() {
    if (isShowing || isDismissing) return;
    isShowing = true;
    setTouchEnabled(true);
    enableKeyboard();
    setVisible(true);

    maskLayer->stopActions();
    maskLayer->setOpacity(0);
    maskLayer->run(FadeTo::create(0.1f, kShadowOpacity));
    containerNode->stopActions();
    containerNode->setScale(containerScale);
    containerNode->setOpacity(255);
    for (const auto& start : entrances) start();
    callAfter(showingTime, [this] { didShow(); });
}

void HelpLayerBase::didShow() { isShowing = false; }

void HelpLayerBase::dismiss() {
    if (isShowing || isDismissing || !isVisible()) return;
    isDismissing = true;
    Entrance::fadeOut(maskLayer, 0.2f);
    Entrance::fadeOut(tapLabel);
    playExit();
    callAfter(0.42f, [this] { didDismiss(); });
}

void HelpLayerBase::playExit() {
    Entrance::fadeOut(containerNode, 0.02f);
    containerNode->run(Ease::create(ScaleTo::create(0.22f, 0.6f * containerScale), Easing::backIn));
}

void HelpLayerBase::didDismiss() {
    isDismissing = false;
    setVisible(false);
    setTouchEnabled(false);
    disableKeyboard();
}

bool HelpLayerBase::onTouchBegan(Touch*, Event*) { return true; }

void HelpLayerBase::onTouchEnded(Touch*, Event*) { dismiss(); }

bool HelpLayerBase::onKeyBackAction() {
    dismiss();
    return true;
}
