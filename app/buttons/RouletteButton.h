#pragma once

#include "app/buttons/CaptionButton.h"

namespace engine {
class Sprite;
}
class UISpineAnimation;

// The button that opens the prize wheel. The wheel on it turns while the player can watch a video for a spin. While
// the player has to wait for the next spin, the button counts down to it.
class RouletteButton : public CaptionButton {
public:
    static RouletteButton* create(const Callback& callback);

    using CaptionButton::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void refreshButton();
    void startUpdateCoolTime();                     // once a second, while it is in the scene
    void stopUpdateCoolTime();
    void updateForTime(float dt);
    void hiddenSpinAnimation();

private:
    void showWheel();
    void spin();
    void stopSpinning();

    engine::Sprite* wheel = nullptr;                // children, made when first shown; behind the frame
    UISpineAnimation* light = nullptr;
};
