#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

namespace engine {

class Font;

// How a text is broken into lines, and how the lines are placed.
struct TextRules {
    Size box;                           // wraps at its width, aligns inside it; a side of 0 fits the text
    float maxLineWidth = 0;             // used when the box has no width; 0: lines end only at "\n"
    bool breaksAnywhere = false;        // also wraps between letters, unless U+200B marks the words
    float letterSpacing = 0, lineSpacing = 0;
    Vec2 alignment;                     // 0 to 1, from the left and from the top

    // Returns the width of a line as alignment and size use it. Gets its full width, the width of the blanks at its
    // end and whether a "\n" ended it. Empty: the full width.
    std::function<float(float width, float trailingSpaces, bool endedByLineFeed)> lineWidth;

    // Returns the indent of a line that continues a paragraph. Gets the first letter of each of the paragraph's words
    // so far. Empty: 0.
    std::function<float(const std::u32string& tokenStarts)> wrapIndent;
};

struct TextLine {
    int begin = 0, end = 0;             // indices of its letters, without the "\n"
    float indent = 0;
    float width = 0;                    // as `TextRules::lineWidth` returned it, indent included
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

// Breaks a text into lines and places its letters. Letters that the font doesn't have take no room.
TextLayout layOutText(const std::u32string& text, Font& font, const TextRules& rules);

}  // namespace engine
