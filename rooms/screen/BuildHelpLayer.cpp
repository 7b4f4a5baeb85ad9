#include "rooms/screen/BuildHelpLayer.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "framework/resolution/Px.h"
#include "ui/animation/UISpineLoader.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

BuildHelpLayer* BuildHelpLayer::create() { return createRef<BuildHelpLayer>(); }

BuildHelpLayer::~BuildHelpLayer() { UISpineLoader::sharedInstance()->unload(UISpineFileID::CoinHelpAni); }

bool BuildHelpLayer::init() {
    if (!LMLayerBase::init()) return false;
    maskLayer = ColorLayer::create({0, 0, 0, 204});
    addChild(maskLayer);
    const Size window = Director::getWindowSize();
    content = Node::create();
    content->setContentSize(window);
    content->setAnchor({0.5f, 0.5f});
    content->setPosition(window.getMiddle());
    content->setCascadesOpacity(true);
    addChild(content);

    addFigure();
    addTitle();
    addGoText();
    addCaption("CoinHelpText.Beat", px(0, 194), 0.4f);
    addCaption("CoinHelpText.Earn", px(594, -462), 0.6f);
    addCaption("CoinHelpText.Complete", px(-594, -462), 0.7f);
    addTapHint();

    setTouchEnabled(true);
    enableKeyboard();
    callAfter(1.5f, [this] { busy = false; });
    return true;
}

// Content. `place` is an offset from the middle of the window.

Node* BuildHelpLayer::addText(const char* key, const TextSizes& sizes, const TextStyle& style, const Vec2& place,
                              const TextBounds& bounds) {
    return ScreenUtil::addText(content, key, sizes, style, content->getContentSize().getMiddle() + place, bounds);
}

void BuildHelpLayer::addFigure() {
    UISpineAnimation* figure = ScreenUtil::createAnimation(UISpineFileID::CoinHelpAni, "CoinHelpAni", false);
    figure->setPosition(content->getContentSize().getMiddle());
    content->addChild(figure);
}

// The title comes up from below, goes a little too high and settles at its position.
void BuildHelpLayer::addTitle() {
    const TextLook look{{255, 162, 0}, {255, 255, 255}, 6, {116, 34, 9}, 8};
    Node* title = addText("Common.LevelCompleted", {86, {{Thai, 74}}}, look, px(20, 500), {px(450), px(200)});
    title->setRotation(-3);
    title->setPosition(title->getPosition() - px(50, 260));
    title->setOpacity(0);
    title->run(Together::create(
        {Sequence::create({ScaleTo::create(0.23f, 1.1f), ScaleTo::create(0.24f, 0.82f), ScaleTo::create(0.3f, 1.1f),
                           ScaleTo::create(0.33f, 1)}),
         Sequence::create({MoveBy::create(0.4f, px(50, 280)), MoveBy::create(0.37f, px(0, -40)),
                           MoveBy::create(0.33f, px(0, 20))}),
         Sequence::create({RotateBy::create(0.4f, -5), RotateBy::create(0.37f, 8), RotateBy::create(0.33f, -3)}),
         FadeTo::create(0.4f, 255)}));
}

void BuildHelpLayer::addGoText() {
    Node* text = addText("CoinHelpText.Go", {124, {{Japanese, 120}}}, kHeadingLook, px(0, -60));
    text->setScale(0.001f);
    text->run(Sequence::create({Delay::create(0.7f), ScaleTo::create(0.23f, 1.3f), ScaleTo::create(0.37f, 1)}));
}

void BuildHelpLayer::addCaption(const char* key, const Vec2& place, float delay) {
    Node* caption = addText(key, 70, TextLook{{255, 255, 255}}, place);
    caption->setPosition(caption->getPosition() + px(0, 150));
    caption->setOpacity(0);
    caption->setScale(0.001f);
    caption->run(Sequence::create(
        {Delay::create(delay),
         Together::create({MoveBy::create(0.3f, px(0, -160)), ScaleTo::create(0.3f, 1.05f), FadeTo::create(0.3f, 255)}),
         Together::create({MoveBy::create(0.3f, px(0, 10)), ScaleTo::create(0.3f, 1)})}));
}

void BuildHelpLayer::addTapHint() {
    Node* hint = addText("Common.TapToContinue", 70, TextLook{{255, 255, 255}, {52, 139, 7}, 5}, {0, 0});
    const Vec2 place(hint->getPosition().x, px(90));
    hint->setPosition(place - px(0, 100));
    hint->setOpacity(0);
    hint->run(Sequence::create(
        {Delay::create(1.1f), Together::create({Ease::create(MoveTo::create(0.2f, place), Easing::sineOut),
                                                Ease::create(FadeTo::create(0.2f, 255), Easing::sineOut)})}));
}

// Leaving

void BuildHelpLayer::dismiss() {
    if (busy) return;
    busy = true;
    const float scale = content->getScale();
    auto* vanish = Together::create({FadeTo::create(0.1f, 0), ScaleTo::create(0.1f, 0.8f * scale)});
    content->run(Sequence::create({ScaleTo::create(0.2f, 1.1f * scale), vanish}));
    maskLayer->run(FadeTo::create(0.4f, 0));
    run(Sequence::create({Delay::create(0.4f), RemoveSelf::create()}));
}

bool BuildHelpLayer::onTouchBegan(Touch*, Event*) {
    dismiss();
    return true;
}

bool BuildHelpLayer::onKeyBackAction() {
    dismiss();
    return true;
}
