#pragma once

#include <functional>

#include "engine/base/Color.h"

namespace engine {
class Label;
}
class AutoLocalizeLabel;

// The text styles that most texts of the game use: colour, outline and shadow.
enum class TextEffect : int {
    None = 0,
    Title = 1,              // white with a dark green outline
    HardTitle = 2,          // yellow with a purple outline
    SuperHardTitle = 3,     // yellow with a crimson outline
    Brown = 4,
    Purple = 5,
    Crimson = 6,
    GreenButton = 7,        // white with an outline and a shadow in the button's colour
    BlueButton = 8,
    RedButton = 9,
    GreyButton = 10,
    Amber = 11,
    Golden = 12,            // yellow with an orange outline
};

// A function that sets the colours, outline and shadow of a label, to suit its font size. Screens pass a `TextEffect`,
// a `TextLook` or a function of their own.
class TextStyle : public std::function<void(AutoLocalizeLabel*)> {
public:
    using Function = std::function<void(AutoLocalizeLabel*)>;
    using Function::Function;
    TextStyle() = default;
    TextStyle(TextEffect effect);                   // empty for an unknown one
};

// A text style that only one screen uses: `TextLook{{255, 255, 73}, {205, 98, 19}, 4}`. Lengths are for `px`.
struct TextLook {
    engine::Color4 text;
    engine::Color4 outline{};
    float outlineWidth = 0;                         // 0: none
    engine::Color4 shadow{};
    float shadowDrop = 0;                           // how far the shadow is below the text; 0: no shadow
    engine::Color4 bottom{0, 0, 0, 0};              // of a gradient that begins with `text`; transparent: none

    void operator()(AutoLocalizeLabel* label) const;
    void operator()(engine::Label* label) const;    // for `TimeLeftLook::style`; without the gradient
};

// The golden headings over a darkened window.
inline constexpr TextLook kHeadingLook{{255, 249, 80}, {171, 58, 8}, 4, {231, 114, 0}, 7, {255, 179, 42}};

TextStyle getTextStyle(TextEffect effect);
