#pragma once

#include "engine/ui/Menu.h"

// The menu of a `MainButtonLayer`. Any touch in it first closes the tip of a gift.
class MainButtonMenu : public engine::Menu {
public:
    static MainButtonMenu* create();
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
};
