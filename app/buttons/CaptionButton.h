#pragma once

#include <string>

#include "ui/labels/TextEffect.h"
#include "ui/labels/TextSizes.h"
#include "ui/widgets/ReddotMenuItem.h"

class AutoLocalizeLabel;

// The colour of numbers on the plates of event buttons.
inline constexpr engine::Color4 kPlateText{186, 86, 6, 255};

// An event's button of the main screens with its name on a plate, and a clock in its place while the player has to wait.
class CaptionButton : public ReddotMenuItem {
public:
    static CaptionButton* create(const std::string& frame, const std::string& key, const TextSizes& sizes,
                                 const Callback& callback);

    using ReddotMenuItem::init;
    bool init(const std::string& frame, const std::string& key, const TextSizes& sizes, const Callback& callback);

    static engine::Vec2 getBadgePlace();            // in the upper corner where texts of the language begin

protected:
    void showTimeLeft(int seconds);                 // 0 or less shows the name instead

    AutoLocalizeLabel* caption = nullptr;           // a child, like the next one
    AutoLocalizeLabel* clock = nullptr;             // null until it was shown
};
