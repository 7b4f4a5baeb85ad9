#include "screw/screen/ScrewPauseLayer.h"

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/sprites/NineSliceSprite.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/save/AppSettings.h"
#include "services/save/DataManager.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr float kFoldedWidth = 200, kUnfoldedWidth = 770;   // of the bar

static void showSwitch(ScaleMenuItem* button, const std::string& name, bool on) {
    const std::string frame = "PauseAlert/Screw/btn_" + name + (on ? "_on.png" : "_off.png");
    button->setNormalPicture(SpriteUtil::createWithSpriteFrameName(frame));
}

ScrewPauseLayer* ScrewPauseLayer::create() { return createRef<ScrewPauseLayer>(); }

Vec2 ScrewPauseLayer::getSettingItemLocation() {
    const Size window = Director::getWindowSize();
    return Vec2(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height) - px(118, 103);
}

// Content

bool ScrewPauseLayer::init() {
    if (!Layer::init()) return false;
    sheets.load("AlertLayer/Game/PauseAlert");
    setAnchor({0.5f, 0.5f});
    setPositionedByAnchor(true);
    shadow = ColorLayer::create({0, 0, 0, 0});
    addChild(shadow, -1);

    const Rect middlePiece{px(95, 50), pxSize(435, 50)};
    bar = NineSliceSprite::createWithSpriteFrameName("PauseAlert/bg_menu.png", middlePiece);
    if (!bar) return false;
    bar->setContentSize({px(kFoldedWidth), bar->getContentSize().height});
    bar->setAnchor({1, 0.5f});
    bar->setPosition(getSettingItemLocation() + px(86, -4));
    bar->setOpacity(0);
    addChild(bar);

    menu = Menu::create();
    addChild(menu);
    const AppSettings* settings = DataManager::sharedAppSettings();
    exitButton = addButton("PauseAlert/Screw/btn_over.png", 4, &ScrewPauseLayer::exitAction);
    musicButton = addButton("", 3, &ScrewPauseLayer::musicAction);
    showSwitch(musicButton, "music", settings->getIsBackgroundSoundOn());
    soundButton = addButton("", 2, &ScrewPauseLayer::soundAction);
    showSwitch(soundButton, "sound", settings->getIsEffectSoundOn());
    resetButton = addButton("PauseAlert/Screw/btn_reset.png", 1, &ScrewPauseLayer::resetAction);
    setTouchEnabled(true);
    return true;
}

// Places count from the corner.
ScaleMenuItem* ScrewPauseLayer::addButton(const std::string& frame, int place, void (ScrewPauseLayer::*action)()) {
    ScaleMenuItem* button = ScreenUtil::createButton(frame, nullptr, [this, action](Ref*) { (this->*action)(); });
    button->setPosition(getSettingItemLocation() - px(150.0f * place, 0));
    button->setVisible(false);
    menu->addChild(button);
    return button;
}

// Toggling

void ScrewPauseLayer::showAndHide() {
    if (isAnimating) return;
    isAnimating = true;
    isShown = !isShown;
    if (isShown) unfold();
    else fold();
    const auto copy = showCallback;
    if (copy) copy(isShown);
}

// The buttons pop out of the bar from the right to the left.
void ScrewPauseLayer::unfold() {
    shadow->stopActions();
    shadow->setVisible(true);
    shadow->run(FadeTo::create(0.4f, 100));

    const float height = bar->getContentSize().height;
    bar->stopActions();
    bar->setVisible(true);
    bar->setOpacity(0);
    bar->setContentSize({px(kFoldedWidth), height});
    bar->run(FadeTo::create(0.45f, 255));
    bar->run(Sequence::create({Ease::create(ResizeTo::create(0.45f, {px(kUnfoldedWidth), height}), Easing::backOut),
                               Call::create([this] { isAnimating = false; })}));

    const std::pair<ScaleMenuItem*, float> delays[] = {
        {exitButton, 0.5f}, {musicButton, 0.4f}, {soundButton, 0.3f}, {resetButton, 0.2f}};
    for (const auto& [button, delay] : delays) {
        button->stopActions();
        button->setOpacity(0);
        button->setScale(0.0001f);
        auto* grow = Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut);
        button->run(Sequence::create({Delay::create(delay), Show::create(),
                                      Together::create({FadeTo::create(0.2f, 255), grow})}));
    }
}

void ScrewPauseLayer::fold() {
    shadow->stopActions();
    shadow->run(Sequence::create({FadeTo::create(0.4f, 0), Hide::create()}));

    const Size folded{px(kFoldedWidth), bar->getContentSize().height};
    bar->stopActions();
    bar->run(Sequence::create({Delay::create(0.01f), FadeTo::create(0.25f, 0)}));
    bar->run(Sequence::create({Ease::create(ResizeTo::create(0.25f, folded), Easing::sineIn), Hide::create(),
                               Delay::create(0.15f), Call::create([this] { isAnimating = false; })}));

    const std::pair<ScaleMenuItem*, float> delays[] = {
        {exitButton, 0.02f}, {musicButton, 0.05f}, {soundButton, 0.08f}, {resetButton, 0.11f}};
    for (const auto& [button, delay] : delays) {
        button->stopActions();
        auto* shrink = Ease::create(ScaleTo::create(0.1f, 0.001f), Easing::sineIn);
        button->run(Sequence::create({Delay::create(delay), Together::create({FadeTo::create(0.1f, 0), shrink}),
                                      Hide::create()}));
    }
}

bool ScrewPauseLayer::onTouchBegan(Touch*, Event*) {
    if (!isShown) return false;
    showAndHide();
    return true;
}

// Buttons

void ScrewPauseLayer::leaveBy(const std::function<void()>& callback) {
    SoundManager::playButtonEffect();
    const RefPtr<ScrewPauseLayer> kept(this);
    const auto copy = callback;
    if (copy && isShown && !isAnimating) copy();
    showAndHide();
}

void ScrewPauseLayer::musicAction() {
    SoundManager::playButtonEffect();
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsBackgroundSoundOn();
    settings->setIsBackgroundSoundOn(on);
    if (on) SoundManager::playGameBGM();
    else SoundManager::stopBGM();
    showSwitch(musicButton, "music", on);
}

// The click comes after the change: it is heard when the sound has come on.
void ScrewPauseLayer::soundAction() {
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsEffectSoundOn();
    settings->setIsEffectSoundOn(on);
    SoundManager::playButtonEffect();
    showSwitch(soundButton, "sound", on);
}
