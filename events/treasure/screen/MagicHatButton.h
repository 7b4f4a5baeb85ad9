#pragma once

#include "ui/widgets/ReddotMenuItem.h"

namespace engine {
class ProgressTimer;
}
namespace lumaro2d {
class LMEvent;
}

// The button of the treasure room that opens the cup: the player's hat in a ring of medals, and the time that is left.
class MagicHatButton : public ReddotMenuItem {
public:
    static constexpr const char* kEventProgressUpdated = "kEventMagicHatButtonUpdated";

    static MagicHatButton* create(const Callback& callback);
    using ReddotMenuItem::init;
    virtual bool init(const Callback& callback);
    void onEnter() override;
    void onExit() override;

    static void notifyProgressUpdated();                    // call it when the shown hat changes or the cup is paid
    virtual void progressUpdated(lumaro2d::LMEvent* event);

    void playHatHitAnim();                                  // a medal has flown in
    void updateProgress(bool animated);
    void updateReminder();
    engine::Vec2 getWorldHatIconPosition() const;
    static float getDisplayPercent(float percent);          // fits it to the ring, whose ends lie behind the plate

private:
    void updateHatSprite();

    engine::ProgressTimer* gauge = nullptr;                 // children
    UISpineAnimation* hat = nullptr;
};
