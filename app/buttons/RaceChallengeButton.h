#pragma once

#include "ui/widgets/ReddotMenuItem.h"

// The race on a main screen: the place of the player and the time that is left.
class RaceChallengeButton : public ReddotMenuItem {
public:
    static RaceChallengeButton* create(const Callback& callback);

    engine::Vec2 getWorldIconPosition() const;      // where what was won flies to
    void playHitAnim();                             // it has arrived
    void playFallDownAnim();                        // the place has changed without it
};
