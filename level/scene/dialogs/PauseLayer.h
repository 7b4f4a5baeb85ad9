#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"

namespace engine {
class ColorLayer;
class NineSliceSprite;
}
class GameData;
class ScaleMenuItem;

// The small menu that unfolds beside the settings button of a level: music, sound and the way out.
class PauseLayer : public engine::Layer {
public:
    static PauseLayer* create(GameData* data);              // the argument has no effect
    bool init() override;

    static engine::Vec2 getSettingItemLocation();           // where the settings button stands

    void showAndHide();                                     // nothing while it is on its way
    virtual bool getIsShow() const { return isShow; }
    virtual bool getIsAnimating() const { return isAnimating; }
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

    std::function<void()> exitCallback;
    std::function<void(bool shown)> showHideCallback;       // it begins to unfold or fold

private:
    struct Button {
        ScaleMenuItem* item;
        float showDelay, hideDelay;
    };

    ScaleMenuItem* addButton(engine::Node* menu, const std::string& frame, int place, void (PauseLayer::*action)());
    void show();
    void hide();
    void exitAction();
    void musicAction();
    void soundAction();

    engine::ColorLayer* dimLayer = nullptr;                 // children
    engine::NineSliceSprite* menuBackground = nullptr;
    ScaleMenuItem* musicItem = nullptr;
    ScaleMenuItem* soundItem = nullptr;
    std::vector<Button> buttons;
    bool isShow = false;
    bool isAnimating = false;
};
