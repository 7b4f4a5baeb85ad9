#pragma once

#include "engine/ui/Menu.h"

// The menu of a `MainButtonLayer`. Every touch first closes the bubble that shows what a gift holds.
class MainButtonMenu : public engine::Menu {
public:
    static MainButtonMenu* create();
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
};
