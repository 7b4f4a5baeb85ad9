#pragma once

#include "ui/widgets/ScaleMenuItem.h"

// The piggy bank on a main screen, with what is in it.
class PiggyButton : public ScaleMenuItem {
public:
    static PiggyButton* create(const Callback& callback);

    void playCollectJewelAnim();                    // the pig swallows what a level has won
};
