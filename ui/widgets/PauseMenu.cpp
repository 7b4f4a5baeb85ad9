#include "ui/widgets/PauseMenu.h"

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

static constexpr float kFoldedWidth = 200, kBarMargin = 170, kButtonWidth = 150;  // for `px`

Vec2 PauseMenu::getSettingItemLocation() {
    const Size window = Director::getWindowSize();
    return Vec2(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height) - px(118, 103);
}

// Content

bool PauseMenu::initBar(const std::string& newFolder) {
    if (!Layer::init()) return false;
    folder = newFolder;
    shadow = ColorLayer::create({0, 0, 0, 0});
    addChild(shadow, -1);

    const Rect middlePiece{px(95, 50), pxSize(435, 50)};
    bar = NineSliceSprite::createWithSpriteFrameName("PauseAlert/bg_menu.png", middlePiece);
    if (!bar) bar = Node::create();
    bar->setContentSize({px(kFoldedWidth), bar->getContentSize().height});
    bar->setAnchor({1, 0.5f});
    bar->setPosition(getSettingItemLocation() + px(86, -4));
    bar->setOpacity(0);
    addChild(bar);

    menu = Menu::create();
    addChild(menu);
    setTouchEnabled(true);
    return true;
}

ScaleMenuItem* PauseMenu::addButton(const std::string& frame, const std::function<void()>& action) {
    const std::string path = frame.empty() ? "" : folder + frame;
    ScaleMenuItem* button = ScreenUtil::createButton(path, nullptr, [action](Ref*) { action(); });
    buttons.push_back(button);
    button->setPosition(getSettingItemLocation() - px(kButtonWidth * static_cast<float>(buttons.size()), 0));
    button->setVisible(false);
    menu->addChild(button);
    return button;
}

void PauseMenu::addSoundMusicAndExit() {
    const AppSettings* settings = DataManager::sharedAppSettings();
    soundButton = addButton("", [this] { soundAction(); });
    showSwitch(soundButton, "sound", settings->getIsEffectSoundOn());
    musicButton = addButton("", [this] { musicAction(); });
    showSwitch(musicButton, "music", settings->getIsBackgroundSoundOn());
    addButton("btn_over.png", [this] { callAndFold(exitCallback); });
}

void PauseMenu::showSwitch(ScaleMenuItem* button, const std::string& name, bool on) {
    const std::string frame = folder + "btn_" + name + (on ? "_on.png" : "_off.png");
    button->setNormalPicture(SpriteUtil::createWithSpriteFrameName(frame));
}

// Toggling

void PauseMenu::showAndHide() {
    if (isAnimating) return;
    isAnimating = true;
    isShow = !isShow;
    if (isShow) unfold();
    else fold();
    const auto callback = showHideCallback;
    if (callback) callback(isShow);
}

// The buttons pop out of the bar from the right to the left.
void PauseMenu::unfold() {
    shadow->stopActions();
    shadow->setVisible(true);
    shadow->run(FadeTo::create(0.4f, 100));

    const Size full{px(kBarMargin + kButtonWidth * static_cast<float>(buttons.size())), bar->getContentSize().height};
    bar->stopActions();
    bar->setVisible(true);
    bar->setOpacity(0);
    bar->setContentSize({px(kFoldedWidth), full.height});
    bar->run(FadeTo::create(0.45f, 255));
    bar->run(Sequence::create({Ease::create(ResizeTo::create(0.45f, full), Easing::backOut),
                               Call::create([this] { isAnimating = false; })}));

    float delay = 0.2f;
    for (ScaleMenuItem* button : buttons) {
        button->stopActions();
        button->setOpacity(0);
        button->setScale(0.0001f);
        auto* grow = Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut);
        button->run(Sequence::create({Delay::create(delay), Show::create(),
                                      Together::create({FadeTo::create(0.2f, 255), grow})}));
        delay += 0.1f;
    }
}

void PauseMenu::fold() {
    shadow->stopActions();
    shadow->run(Sequence::create({FadeTo::create(0.4f, 0), Hide::create()}));

    const Size folded{px(kFoldedWidth), bar->getContentSize().height};
    bar->stopActions();
    bar->run(Sequence::create({Delay::create(0.01f), FadeTo::create(0.25f, 0)}));
    bar->run(Sequence::create({Ease::create(ResizeTo::create(0.25f, folded), Easing::sineIn), Hide::create(),
                               Delay::create(0.15f), Call::create([this] { isAnimating = false; })}));

    float delay = 0.02f + 0.03f * static_cast<float>(buttons.size());
    for (ScaleMenuItem* button : buttons) {
        delay -= 0.03f;
        button->stopActions();
        auto* shrink = Ease::create(ScaleTo::create(0.1f, 0.001f), Easing::sineIn);
        button->run(Sequence::create({Delay::create(delay), Together::create({FadeTo::create(0.1f, 0), shrink}),
                                      Hide::create()}));
    }
}

// A tap beside the open menu only folds it.
bool PauseMenu::onTouchBegan(Touch*, Event*) {
    if (!isShow) return false;
    showAndHide();
    return true;
}

// Buttons

void PauseMenu::callAndFold(const std::function<void()>& callback) {
    SoundManager::playButtonEffect();
    const RefPtr<PauseMenu> kept(this);
    const auto copy = callback;
    if (copy && isShow && !isAnimating) copy();
    showAndHide();
}

void PauseMenu::musicAction() {
    SoundManager::playButtonEffect();
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsBackgroundSoundOn();
    settings->setIsBackgroundSoundOn(on);
    if (on) SoundManager::playGameBGM();
    else SoundManager::stopBGM();
    DataManager::saveAppData();
    showSwitch(musicButton, "music", on);
}

// The click comes after the change: switching the sound on is heard, switching it off is not.
void PauseMenu::soundAction() {
    AppSettings* settings = DataManager::sharedAppSettings();
    const bool on = !settings->getIsEffectSoundOn();
    settings->setIsEffectSoundOn(on);
    SoundManager::playButtonEffect();
    DataManager::saveAppData();
    showSwitch(soundButton, "sound", on);
}
