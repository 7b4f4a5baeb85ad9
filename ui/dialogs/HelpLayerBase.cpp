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
using enum lumaro2d::LMLanguageType;

static constexpr uint8_t kShadowOpacity = 229;

HelpLayerBase::HelpLayerBase() = default;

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
    addTapHint();
    setVisible(false);
    return true;
}

// Content

// In narrow windows the container is smaller. The title keeps its size and its distance from the upper edge.
void HelpLayerBase::addTitle(const std::string& key, const TextSizes& sizes, float fromTop) {
    const float scale = getContainerScale();
    const Vec2 position(0, (Director::getWindowSize().height / 2 - fromTop) / scale);
    AutoLocalizeLabel* title = ScreenUtil::addText(containerNode, key, sizes, kHeadingLook, position);
    title->setScale(1 / scale);
    addEntrance([=] { Entrance::slideIn(title, position, px(0, 300), 0.15f, 0.3f); });
}

// The caption falls a little too far and settles.
AutoLocalizeLabel* HelpLayerBase::addCaption(const std::string& key, const TextSizes& sizes, const Vec2& position,
                                             float delay, const TextBounds& bounds) {
    AutoLocalizeLabel* caption =
        ScreenUtil::addText(containerNode, key, sizes, TextLook{{255, 255, 255}}, position, bounds);
    addEntrance([=] {
        const auto fall = [](float seconds, const Vec2& end) {
            return Ease::create(MoveTo::create(seconds, end), Easing::sineInOut);
        };
        caption->stopActions();
        caption->setOpacity(0);
        caption->setPosition(position + px(0, 25));
        caption->run(Sequence::create(
            {Delay::create(delay), Together::create({fall(0.233f, position - px(0, 19)), FadeTo::create(0.233f, 255)}),
             fall(0.267f, position)}));
    });
    return caption;
}

AutoLocalizeLabel* HelpLayerBase::addLevelBadge(const Vec2& position, float delay) {
    const TextLook look{{255, 162, 0}, {255, 255, 255}, 6, {116, 34, 9}, 8};
    const TextSizes sizes(87, {{{Japanese, Thai}, 62}, {Korean, 80}});          // small enough for one line
    AutoLocalizeLabel* badge =
        ScreenUtil::addText(containerNode, "Common.LevelCompleted", sizes, look, position, {px(450), px(200)});
    badge->setRotation(-3);
    addEntrance([=] {
        const auto scale = [](float seconds, float end) {
            return Ease::create(ScaleTo::create(seconds, end), Easing::sineInOut);
        };
        badge->stopActions();
        badge->setOpacity(0);
        badge->setScale(0);
        badge->run(Sequence::create({Delay::create(delay),
                                     Together::create({scale(0.23f, 1.4f), FadeTo::create(0.23f, 255)}),
                                     scale(0.37f, 0.9f), scale(0.26f, 1)}));
    });
    return badge;
}

UISpineAnimation* HelpLayerBase::addFigure(UISpineFileID file, const std::string& clip, const Vec2& position) {
    figures.push_back(file);
    UISpineAnimation* figure = ScreenUtil::createAnimation(file, clip, false);
    figure->setPosition(position);
    containerNode->addChild(figure, -1);
    addEntrance([=] { figure->play(clip, false); });
    return figure;
}

void HelpLayerBase::addTapHint() {
    const Vec2 position(Director::getWindowSize().width / 2, px(72));
    const TextLook look{{255, 255, 255}, {201, 91, 11}, 4};
    tapLabel = ScreenUtil::addText(this, "Common.TapToContinue", 65, look, position);
    addEntrance([this] { Entrance::fadeIn(tapLabel, showingTime - 0.2f); });
}

// Showing and dismissing

float HelpLayerBase::getContainerScale() const { return DeviceUtil::getAlertScaleForPad(); }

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
    containerNode->setScale(getContainerScale());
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
    Entrance::fadeOut(containerNode, 0.02f);
    containerNode->run(Ease::create(ScaleTo::create(0.22f, containerNode->getScale() * 0.6f), Easing::backIn));
    callAfter(0.42f, [this] { didDismiss(); });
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
