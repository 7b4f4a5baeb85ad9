#pragma once

#include <functional>

class AutoLocalizeLabel;

// The looks that most texts of the game share.
enum class TextEffect : int {
    None = 0,
    Title = 1,              // white on dark green
    HardTitle = 2,          // yellow on purple
    SuperHardTitle = 3,     // yellow on crimson
    Brown = 4,
    Purple = 5,
    Crimson = 6,
    GreenButton = 7,        // white with an outline and a shadow in the button's colour
    BlueButton = 8,
    RedButton = 9,
    GreyButton = 10,
    Amber = 11,
    Golden = 12,            // yellow on orange
};

// Gives a label its colours, outline and shadow, for its present font size.
using TextStyle = std::function<void(AutoLocalizeLabel*)>;

// Empty for an unknown effect.
TextStyle getTextStyle(TextEffect effect);
