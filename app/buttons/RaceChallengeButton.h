#pragma once

#include "ui/widgets/ReddotMenuItem.h"

class AutoLocalizeLabel;
class MainItemTime;
class UISpineAnimation;

// Opens the race: its vehicle, the place that the player holds, and the time until it ends.
class RaceChallengeButton : public ReddotMenuItem {
public:
    static RaceChallengeButton* create(const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    void updateRanking();
    void updateReminder();                          // reminds of a prize, the next round or the end
    void playIdleAnim();
    void startUpdateTime();                         // once a second, until the end
    void stopUpdateTime();
    void updateTime(float dt);

    engine::Vec2 getWorldIconPosition() const;      // where things that fly to the button land
    void playHitAnim();                             // when something has landed
    void playFallDownAnim();                        // when others have overtaken the player

private:
    UISpineAnimation* addRacer(int z);
    void playProgress();

    engine::Sprite* rankingPlate = nullptr;         // children
    AutoLocalizeLabel* ranking = nullptr;           // null before the first round
    UISpineAnimation* racer = nullptr;              // null without its files
    MainItemTime* countdown = nullptr;              // null without its picture
};
