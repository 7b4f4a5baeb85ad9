#pragma once

#include "ui/widgets/ScaleMenuItem.h"

class UISpineAnimation;

// The chest with the prize of one winning place. It stands on the lane of the racer who holds that place. A tap shows
// what is in it.
class RaceChallengeBox : public ScaleMenuItem {
public:
    enum class BoxType : int {
        AirshipGold = 0,
        AirshipSilver = 1,
        AirshipBronze = 2,
        MotorGold = 3,
        MotorSilver = 4,
        MotorBronze = 5,
    };

    static RaceChallengeBox* create(const Callback& callback, BoxType type);

    using ScaleMenuItem::init;
    bool init(const Callback& callback, BoxType type);

    BoxType getBoxType() const { return type; }
    int getRanking() const;                         // the place that wins it; 0 for an unknown type
    void updateBoxSkin();
    engine::Vec2 getWorldPosition() const;          // of its middle

    // These play a clip and return its length in seconds; 0 when the animation's files are missing.
    void playIdleAnim();
    float playShowAnim();
    float playDismissAnim();
    float playJumpAnim();

private:
    float play(const char* clip, bool loop);

    BoxType type = BoxType::AirshipGold;
    UISpineAnimation* chest = nullptr;              // a child; null when its files are missing
};
