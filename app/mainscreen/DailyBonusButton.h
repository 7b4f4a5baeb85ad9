#pragma once

#include "app/buttons/CaptionButton.h"

// The button that opens the daily bonus. It counts down to the next bonus and has a red dot when one can be claimed.
class DailyBonusButton : public CaptionButton {
public:
    static DailyBonusButton* create(const Callback& callback);

    using CaptionButton::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void updateTimeLabel(float dt);                 // twice a second
};
