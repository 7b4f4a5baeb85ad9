#pragma once

#include "app/buttons/CaptionButton.h"

// Opens the daily bonus. It tells how long the next one takes, and reminds of one that can be claimed.
class DailyBonusButton : public CaptionButton {
public:
    static DailyBonusButton* create(const Callback& callback);

    using CaptionButton::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void updateTimeLabel(float dt);                 // twice a second
};
