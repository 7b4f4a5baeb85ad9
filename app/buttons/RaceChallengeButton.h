#pragma once

#include "ui/widgets/ReddotMenuItem.h"

class AutoLocalizeLabel;
class MainItemTime;
class UISpineAnimation;

// The button that opens the race. It shows the race's vehicle, the player's rank and the time until the race ends.
class RaceChallengeButton : public ReddotMenuItem {
public:
    static RaceChallengeButton* create(const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void updateRanking();
    void updateReminder();                          // the red dot: shown for a prize, a new round or the end
    void playIdleAnim();
    void startUpdateTime();                         // once a second, until the end
    void stopUpdateTime();
    void updateTime(float dt);

    engine::Vec2 getWorldIconPosition() const;      // where things that fly to the button land
    void playHitAnim();                             // when something has landed
    void playFallDownAnim();                        // when the player has fallen back in the race

private:
    UISpineAnimation* addRacer(int z);
    void playProgress();

    // Children.
    engine::Sprite* rankingPlate = nullptr;
    AutoLocalizeLabel* ranking = nullptr;           // null before the first round
    UISpineAnimation* racer = nullptr;              // null without its files
    MainItemTime* countdown = nullptr;              // null without its picture
};
