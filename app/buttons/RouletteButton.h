#pragma once

#include "app/buttons/CaptionButton.h"

namespace engine {
class Sprite;
}
class UISpineAnimation;

// Opens the prize wheel. The wheel turns while a video would pay for a spin; otherwise the button shows the time until
// the next spin.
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
    void stand();

    engine::Sprite* wheel = nullptr;                // children, made when first shown; behind the frame
    UISpineAnimation* light = nullptr;
};
