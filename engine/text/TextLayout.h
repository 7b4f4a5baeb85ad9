#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {

class Font;

// How a text is broken into lines and where these stand.
struct TextRules {
    Size box;                           // wraps at the width, aligns inside; a side of 0 is free
    float maxLineWidth = 0;             // when the box has no width; 0: lines end only at "\n"
    bool breaksAnywhere = false;        // between any two letters, unless U+200B shows the ends of words
    float letterSpacing = 0, lineSpacing = 0;
    Vec2 alignment;                     // 0 to 1, from the left and from the top

    // The width that a line counts with, by its own width, the blanks at its end and whether a "\n" ended it. Empty:
    // its own width.
    std::function<float(float width, float trailingSpaces, bool endedByLineFeed)> lineWidth;

    // Where a wrapped line begins, by the first letters of the paragraph's words so far. Empty: 0.
    std::function<float(const std::u32string& tokenStarts)> wrapIndent;
};

struct TextLine {
    int begin = 0, end = 0;             // letters, without the "\n"
    float indent = 0;
    float width = 0;                    // the width that it counts with, indent included
    Vec2 start;                         // where its baseline begins, from the text's bottom left corner
};

struct TextLayout {
    struct Letter {
        char32_t glyph = 0;             // what is drawn; 0 for nothing
        Vec2 pen;                       // on the baseline, from the text's bottom left corner
    };
    std::vector<Letter> letters;        // one for each code point
    std::vector<TextLine> lines;
    Size size;                          // (0, 0) for an empty text
};

// Breaks a text into lines, by the widths of its letters.
std::vector<TextLine> breakLines(const std::u32string& text, const std::vector<float>& advances, const TextRules& rules);

// Letters that the font lacks take no place.
TextLayout layOutText(const std::u32string& text, Font& font, const TextRules& rules);

}  // namespace engine
