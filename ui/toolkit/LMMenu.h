#pragma once

#include "engine/ui/Menu.h"

// A menu for buttons on something that wants the same touches, such as a list. It swallows none, and a button lets go
// when the finger moves up or down.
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
