#pragma once

#include "ui/widgets/ReddotMenuItem.h"

namespace lumaro2d {
class LMEvent;
}
class TimeLeftLabel;

// The button that opens the treasure room. It shows the hat of the cup level that the player has reached, and the time
// until the treasure challenge ends.
class TreasureChallengeButton : public ReddotMenuItem {
public:
    static TreasureChallengeButton* create(const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void refreshButton() { updateTime(0); }
    void startUpdateTime();                         // once a second, until the end
    void stopUpdateTime();
    void updateTime(float dt);
    virtual void languageChanged(lumaro2d::LMEvent* event);

private:
    TimeLeftLabel* timeLeft = nullptr;              // a child
};
