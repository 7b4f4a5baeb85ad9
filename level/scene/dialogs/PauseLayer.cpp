#include "level/scene/dialogs/PauseLayer.h"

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
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr float kFolded = 200, kUnfolded = 620;      // the bar's widths as drawn

static std::string getMusicFrame() {
    return DataManager::sharedAppSettings()->getIsBackgroundSoundOn() ? "PauseAlert/btn_music_on.png" : "PauseAlert/btn_music_off.png";
}

static std::string getSoundFrame() {
    return DataManager::sharedAppSettings()->getIsEffectSoundOn() ? "PauseAlert/btn_sound_on.png" : "PauseAlert/btn_sound_off.png";
}

static void setPicture(ScaleMenuItem* button, const std::string& frame) {
    button->setNormalPicture(SpriteUtil::createWithSpriteFrameName(frame));
    button->setSelectedPicture(nullptr);
}

PauseLayer* PauseLayer::create(GameData*) { return createRef<PauseLayer>(); }

Vec2 PauseLayer::getSettingItemLocation() {
    const Size window = Director::getWindowSize();
    return Vec2(window.width - SafeEdgeUtil::getSafeRightEdge(), window.height) - px(118, 103);
}

bool PauseLayer::init() {
    if (!Layer::init()) return false;
    dimLayer = ColorLayer::create({0, 0, 0, 0});
    addChild(dimLayer, -1);
    menuBackground = NineSliceSprite::createWithSpriteFrameName("PauseAlert/bg_menu.png", {px(95, 50), pxSize(435, 50)});
    if (!menuBackground) return false;
    menuBackground->setContentSize({px(kFolded), menuBackground->getContentSize().height});
    menuBackground->setAnchor({1, 0.5f});
    menuBackground->setPosition(getSettingItemLocation() + px(86, -4));
    menuBackground->setOpacity(0);
    addChild(menuBackground);

    Menu* menu = Menu::create();
    addChild(menu);
    ScaleMenuItem* quitItem = addButton(menu, "PauseAlert/btn_over.png", 3, &PauseLayer::exitAction);
    musicItem = addButton(menu, getMusicFrame(), 2, &PauseLayer::musicAction);
    soundItem = addButton(menu, getSoundFrame(), 1, &PauseLayer::soundAction);
    buttons = {{soundItem, 0.2f, 0.08f}, {musicItem, 0.3f, 0.05f}, {quitItem, 0.4f, 0.02f}};
    setTouchEnabled(true);
    return true;
}

ScaleMenuItem* PauseLayer::addButton(Node* menu, const std::string& frame, int place, void (PauseLayer::*action)()) {
    ScaleMenuItem* button = ScaleMenuItem::create(SpriteUtil::createWithSpriteFrameName(frame), nullptr,
                                                  [this, action](Ref*) { (this->*action)(); });
    button->setCascadesOpacity(true);
    button->setPosition(getSettingItemLocation() - px(150.0f * static_cast<float>(place), 0));
    button->setVisible(false);
    menu->addChild(button);
    return button;
}

// A tap beside the open menu only folds it.
bool PauseLayer::onTouchBegan(Touch*, Event*) {
    if (!isShow) return false;
    showAndHide();
    return true;
}

void PauseLayer::showAndHide() {
    if (isAnimating) return;
    isAnimating = true;
    isShow = !isShow;
    if (isShow) show();
    else hide();
    const auto callback = showHideCallback;
    if (callback) callback(isShow);
}

void PauseLayer::show() {
    const Size full{px(kUnfolded), menuBackground->getContentSize().height};
    dimLayer->run(FadeTo::create(0.4f, 100));
    menuBackground->setVisible(true);
    menuBackground->run(FadeTo::create(0.45f, 255));
    menuBackground->run(Sequence::create({Ease::create(ResizeTo::create(0.45f, full), Easing::backOut),
                                          Call::create([this] { isAnimating = false; })}));
    for (const Button& button : buttons) {
        button.item->setOpacity(0);
        button.item->setScale(0.0001f);
        button.item->run(Sequence::create({Delay::create(button.showDelay), FadeTo::create(0.2f, 255)}));
        button.item->run(Sequence::create({Delay::create(button.showDelay), Show::create(),
                                           Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut)}));
    }
}

void PauseLayer::hide() {
    const Size folded{px(kFolded), menuBackground->getContentSize().height};
    dimLayer->run(FadeTo::create(0.4f, 0));
    menuBackground->run(Sequence::create({Delay::create(0.01f), FadeTo::create(0.25f, 0)}));
    menuBackground->run(Sequence::create({Ease::create(ResizeTo::create(0.25f, folded), Easing::sineIn), Hide::create(),
                                          Delay::create(0.15f), Call::create([this] { isAnimating = false; })}));
    for (const Button& button : buttons) {
        button.item->run(Sequence::create({Delay::create(button.hideDelay), FadeTo::create(0.1f, 0)}));
        button.item->run(Sequence::create({Delay::create(button.hideDelay),
                                           Ease::create(ScaleTo::create(0.1f, 0.001f), Easing::sineIn), Hide::create()}));
    }
}

// Buttons

void PauseLayer::exitAction() {
    SoundManager::playButtonEffect();
    const auto callback = exitCallback;
    if (callback && isShow && !isAnimating) callback();
    showAndHide();
}

void PauseLayer::musicAction() {
    SoundManager::playButtonEffect();
    AppSettings* settings = DataManager::sharedAppSettings();
    settings->setIsBackgroundSoundOn(!settings->getIsBackgroundSoundOn());
    if (settings->getIsBackgroundSoundOn()) SoundManager::playGameBGM();
    else SoundManager::stopBGM();
    DataManager::saveAppData();
    setPicture(musicItem, getMusicFrame());
}

void PauseLayer::soundAction() {
    AppSettings* settings = DataManager::sharedAppSettings();
    settings->setIsEffectSoundOn(!settings->getIsEffectSoundOn());
    SoundManager::playButtonEffect();                       // heard only when effects are on now
    DataManager::saveAppData();
    setPicture(soundItem, getSoundFrame());
}
