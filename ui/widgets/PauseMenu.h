#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"

namespace engine {
class ColorLayer;
class Menu;
}
class ScaleMenuItem;

// The small menu of a level. A tap on the settings button in the corner unfolds it, the next one folds it. It has
// buttons for music, sound and leaving the level; subclasses add others.
class PauseMenu : public engine::Layer {
public:
    static engine::Vec2 getSettingItemLocation();           // where the settings button stands

    // Set by the scene.
    std::function<void()> exitCallback;                     // called before the menu folds
    std::function<void(bool shown)> showHideCallback;       // called when it begins to unfold or fold

    void showAndHide();                                     // does nothing during the animation
    virtual bool getIsShow() const { return isShow; }
    virtual bool getIsAnimating() const { return isAnimating; }
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;

protected:
    bool initBar(const std::string& folder);                // where the buttons' frames are; ends with a slash

    // Adds a button to the left of the one before.
    ScaleMenuItem* addButton(const std::string& frame, const std::function<void()>& action);
    void addSoundMusicAndExit();

    void callAndFold(const std::function<void()>& callback);

private:
    void unfold();
    void fold();
    void soundAction();
    void musicAction();
    void showSwitch(ScaleMenuItem* button, const std::string& name, bool on);

    std::string folder;
    // Children. The buttons are in `menu`.
    engine::ColorLayer* shadow = nullptr;
    engine::Node* bar = nullptr;
    engine::Menu* menu = nullptr;
    ScaleMenuItem *soundButton = nullptr, *musicButton = nullptr;
    std::vector<ScaleMenuItem*> buttons;                    // from right to left
    bool isShow = false;                                    // open, or on its way there
    bool isAnimating = false;
};
