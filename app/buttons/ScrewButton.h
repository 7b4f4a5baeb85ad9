#pragma once

#include "app/buttons/CaptionButton.h"

// The button that opens the map of screw levels. No main screen shows it so far.
class ScrewButton : public CaptionButton {
public:
    static ScrewButton* create(const Callback& callback);

    using CaptionButton::init;
    bool init(const Callback& callback);
};
