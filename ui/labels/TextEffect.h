#pragma once

#include <functional>

#include "engine/base/Color.h"

namespace engine {
class Label;
}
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

// Gives a label its colours, outline and shadow, for its present font size. Screens pass one of the looks above, a
// `TextLook` or a function of their own.
class TextStyle : public std::function<void(AutoLocalizeLabel*)> {
public:
    using Function = std::function<void(AutoLocalizeLabel*)>;
    using Function::Function;
    TextStyle() = default;
    TextStyle(TextEffect effect);                   // empty for an unknown one
};

// Colours that one screen uses: `TextLook{{255, 255, 73}, {205, 98, 19}, 4}`. Lengths are as screens are drawn.
struct TextLook {
    engine::Color4 text;
    engine::Color4 outline{};
    float outlineWidth = 0;                         // 0: none
    engine::Color4 shadow{};
    float shadowDrop = 0;                           // how far below; 0: no shadow

    void operator()(AutoLocalizeLabel* label) const;
    void operator()(engine::Label* label) const;    // for `TimeLeftLook::style`
};

TextStyle getTextStyle(TextEffect effect);
