#pragma once

#include <string>

#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"
#include "ui/widgets/ReddotMenuItem.h"

class AutoLocalizeLabel;

// The colour of numbers on the plates of event buttons.
inline constexpr engine::Color4 kPlateText{186, 86, 6, 255};

// The button of an event on a main screen. Its plate shows the event's name, or a countdown while the player waits.
class CaptionButton : public ReddotMenuItem {
public:
    static CaptionButton* create(const std::string& frame, const std::string& key, const TextSizes& sizes,
                                 const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const std::string& frame, const std::string& key, const TextSizes& sizes, const Callback& callback);

    static engine::Vec2 getBadgePosition();         // where the red dot is: upper left, in Arabic upper right

protected:
    void showTimeLeft(int seconds);                 // 0 or less shows the name instead

    AutoLocalizeLabel* caption = nullptr;           // the name, a child
    AutoLocalizeLabel* clock = nullptr;             // the countdown, a child; null until first shown
};
