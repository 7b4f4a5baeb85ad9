#pragma once

#include <functional>
#include <string>

#include "engine/scene/Layer.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

namespace engine {
class ColorLayer;
class Menu;
class NineSliceSprite;
}
class ScaleMenuItem;

// The pause menu of a screw level: it unfolds from the settings button in the corner of the scene, which toggles it.
// The scene places it in the middle of the window.
class ScrewPauseLayer : public engine::Layer {
public:
    static ScrewPauseLayer* create();
    bool init() override;

    // Set by the scene. The first two are called before the menu folds.
    std::function<void()> exitCallback, resetCallback;
    std::function<void(bool shown)> showCallback;   // after every toggle

    static engine::Vec2 getSettingItemLocation();   // the place of the settings button
    void showAndHide();                             // dropped while the menu is moving
    virtual bool getIsAnimating() const { return isAnimating; }
    virtual bool getIsShow() const { return isShown; }

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

private:
    ScaleMenuItem* addButton(const std::string& frame, int place, void (ScrewPauseLayer::*action)());
    void unfold();
    void fold();
    void leaveBy(const std::function<void()>& callback);

    void exitAction() { leaveBy(exitCallback); }
    void resetAction() { leaveBy(resetCallback); }
    void musicAction();
    void soundAction();

    lumaro2d::LMSpriteFrameLoader sheets;
    bool isAnimating = false;
    bool isShown = false;                           // open, or on its way there

    // Children, or in the menu.
    engine::ColorLayer* shadow = nullptr;
    engine::NineSliceSprite* bar = nullptr;
    engine::Menu* menu = nullptr;
    ScaleMenuItem *exitButton = nullptr, *musicButton = nullptr, *soundButton = nullptr, *resetButton = nullptr;
};
