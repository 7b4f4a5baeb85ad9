#pragma once

#include "ui/widgets/ReddotMenuItem.h"

// The button of the treasure room that opens the cup.
class MagicHatButton : public ReddotMenuItem {
public:
    static MagicHatButton* create(const Callback& callback);
};
