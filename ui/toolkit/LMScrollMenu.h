#pragma once

#include "engine/ui/Menu.h"

namespace lumaro2d {

// Buttons in content that scrolls. What scrolls behind them gets the same touch; a finger that moves lets go of its
// button, and a button that is scrolled out of view can't be pressed.
class LMScrollMenu : public engine::Menu {
public:
    static LMScrollMenu* create();
    bool init() override;

    // How far a finger may move, in points, and still press; 5 at first.
    void setMoveToCancenl(float distance) { moveToCancel = distance; }

    void enableTouch() { setTouchEnabled(true); }           // on at first
    void disableTouch() { setTouchEnabled(false); }

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;

private:
    bool isShownAt(const engine::Vec2& point) const;

    float moveToCancel = 5;
    bool moved = false;                                     // the finger has gone too far to press
};

}  // namespace lumaro2d
