#pragma once

#include "ui/widgets/ReddotMenuItem.h"

namespace engine {
class ProgressTimer;
}
namespace lumaro2d {
class LMEvent;
}
class MainItemTime;

// The button in the treasure room that opens `MagicHatRankAlert`. It shows the player's hat in a ring that fills with
// medals, and the time that is left.
class MagicHatButton : public ReddotMenuItem {
public:
    static constexpr const char* kEventProgressUpdated = "kEventMagicHatButtonUpdated";

    static MagicHatButton* create(const Callback& callback);
    using ReddotMenuItem::init;
    virtual bool init(const Callback& callback);
    virtual void languageChanged(lumaro2d::LMEvent* event);
    void onEnter() override;
    void onExit() override;

    static void notifyProgressUpdated();                    // call it when the shown hat changes or the cup is paid
    virtual void progressUpdated(lumaro2d::LMEvent* event);

    void playHatHitAnim();                                  // plays when a medal has flown in
    void updateProgress(bool animated);
    void updateReminder();
    void updateTime(float dt);                              // shows the time left now, and then once a second
    void startUpdateTime();
    void stopUpdateTime();
    engine::Vec2 getWorldHatIconPosition() const;
    static float getDisplayPercent(float percent);          // converts to the ring's percentage; its ends are hidden

private:
    void updateHatSprite();

    // Children.
    engine::ProgressTimer* gauge = nullptr;
    UISpineAnimation* hat = nullptr;
    MainItemTime* countdown = nullptr;
};
