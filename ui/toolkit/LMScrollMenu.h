#pragma once

#include "engine/ui/Menu.h"

namespace lumaro2d {

// A menu for buttons on content that scrolls. The layer that scrolls gets the same touches. A button is released when
// the finger moves, and can't be pressed where it is scrolled out of view.
class LMScrollMenu : public engine::Menu {
public:
    static LMScrollMenu* create();
    bool init() override;

    // How many points a finger may move and still press a button, by default 5.
    void setMoveToCancenl(float distance) { moveToCancel = distance; }

    void enableTouch() { setTouchEnabled(true); }           // on by default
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
