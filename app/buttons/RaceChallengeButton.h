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
    void updateReminder();                          // of a prize, of the next round or of the end
    void playIdleAnim();
    void startUpdateTime();                         // once a second, until the end
    void stopUpdateTime();
    void updateTime(float dt);

    engine::Vec2 getWorldIconPosition() const;      // where what flies to the button lands
    void playHitAnim();                             // it has landed
    void playFallDownAnim();                        // others have overtaken the player

private:
    UISpineAnimation* addRacer(int z);
    void playProgress();

    engine::Sprite* rankingPlate = nullptr;         // children
    AutoLocalizeLabel* ranking = nullptr;           // null before the first round
    UISpineAnimation* racer = nullptr;              // null without its files
    MainItemTime* countdown = nullptr;              // null without its picture
};
