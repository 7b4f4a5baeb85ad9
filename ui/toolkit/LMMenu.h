#pragma once

#include "engine/ui/Menu.h"

// A menu for buttons on content that needs the same touches, such as a list. It swallows no touches, and a button is
// released when the finger moves up or down.
class LMMenu : public engine::Menu {
public:
    static LMMenu* create();
    bool init() override;

    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;

private:
    bool touchMoved = false;                        // too far for a tap
    engine::Vec2 touchBeganPoint;
};
