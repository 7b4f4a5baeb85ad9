#pragma once

#include "ui/toolkit/LMSpriteFrameLoader.h"
#include "ui/widgets/PauseMenu.h"

// The pause menu of a screw level. It can also restart the level. The scene places it in the middle of the window.
class ScrewPauseLayer : public PauseMenu {
public:
    static ScrewPauseLayer* create();
    bool init() override;

    std::function<void()> resetCallback;                    // set by the scene; called before the menu folds

private:
    lumaro2d::LMSpriteFrameLoader sheets;
};
