#pragma once

#include "engine/ui/Menu.h"

// The menu of a `MainButtonLayer`. Whatever is touched in it, the tip of a gift closes first.
class MainButtonMenu : public engine::Menu {
public:
    static MainButtonMenu* create();
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
};
