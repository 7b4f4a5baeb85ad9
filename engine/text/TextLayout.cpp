#include "engine/text/TextLayout.h"

#include <algorithm>
#include <numeric>

#include "engine/text/Font.h"
#include "engine/text/RightToLeft.h"

namespace engine {

namespace {
// How far a line may exceed its maximum width, in points. A text must fit into a box of exactly its own width, in spite
// of rounding.
constexpr float kTolerance = 0.01f;

// The zero-width space. It marks where a word ends in languages that write no blanks between words.
constexpr char32_t kWordEnd = 0x200B;

bool isBlank(char32_t letter) {
    return letter == ' ' || letter == '\t' || letter == 0x3000 || (letter >= 0x2000 && letter <= kWordEnd);
}

// Signs above, below or behind a letter: they never begin a line.
bool isMark(char32_t letter) {
    return (letter >= 0x0300 && letter <= 0x036F) || isArabicMark(letter) || letter == 0x0E31 ||
           (letter >= 0x0E33 && letter <= 0x0E3A) || (letter >= 0x0E47 && letter <= 0x0E4E) ||
           letter == 0x3099 || letter == 0x309A;
}

// Signs that end a phrase or a syllable, in languages without blanks between words: they never begin a line either.
bool isClosingSign(char32_t letter) {
    constexpr std::u32string_view kSigns = U"。、，．！？：；）」』】”…!?,.:;)%ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    return kSigns.find(letter) != kSigns.npos;
}

// Whether a line must not end between two letters: after an opening bracket, and between two digits.
bool isBoundToNext(char32_t letter, char32_t next) {
    constexpr std::u32string_view kBrackets = U"（「『【“(";
    const auto isDigit = [](char32_t sign) { return sign >= '0' && sign <= '9'; };
    return kBrackets.find(letter) != kBrackets.npos || (isDigit(letter) && isDigit(next));
}

// Control characters, and marks that only affect direction or wrapping. They are never drawn, even if a font could.
bool isInvisible(char32_t letter) {
    return letter < 0x20 || letter == 0x7F || (letter >= 0x200B && letter <= 0x200F) ||
           (letter >= 0x2028 && letter <= 0x202E) || (letter >= 0x2060 && letter <= 0x2069) || letter == 0xFEFF;
}

// The end of the token that begins at `begin`. A token always stays on one line: it is a blank, a word, or with
// `breaksAnywhere` a letter with its marks.
int findTokenEnd(const std::u32string& text, int begin, bool breaksAnywhere) {
    const int count = static_cast<int>(text.size());
    int end = begin + 1;
    if (isBlank(text[begin])) return end;
    const auto belongsTo = [&](char32_t next) {
        if (isBlank(next)) return false;
        return !breaksAnywhere || isMark(next) || isClosingSign(next) || isBoundToNext(text[end - 1], next);
    };
    while (end < count && text[end] != '\n' && belongsTo(text[end])) ++end;
    return end;
}

// The glyph that is drawn for each letter: joined forms for Arabic if the font has them, 0 if it lacks the letter.
std::u32string chooseGlyphs(const std::u32string& text, Font& font) {
    std::u32string glyphs = hasRightToLeft(text) ? joinArabic(text) : text;
    for (size_t i = 0; i < glyphs.size(); ++i) {
        if (glyphs[i] != text[i] && glyphs[i] != 0 && !font.find(glyphs[i])) glyphs[i] = text[i];
        if (isInvisible(glyphs[i]) || !font.find(glyphs[i])) glyphs[i] = 0;
    }
    return glyphs;
}

std::vector<float> measure(const std::u32string& text, const std::u32string& glyphs, Font& font, float letterSpacing) {
    std::vector<float> advances(glyphs.size());
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const bool isOverdrawn = i > 0 && text[i - 1] == '\b';      // the next letter is drawn over the one after "\b"
        if (glyphs[i] == 0 || isOverdrawn) continue;
        advances[i] = font.find(glyphs[i])->advance + letterSpacing;
        if (i + 1 < glyphs.size() && glyphs[i + 1] != 0) advances[i] += font.getKerning(glyphs[i], glyphs[i + 1]);
    }
    return advances;
}

void placeLetters(const TextLine& line, const std::vector<float>& advances, Font& font, TextLayout& layout) {
    std::u32string glyphs;
    for (int i = line.begin; i < line.end; ++i) glyphs += layout.letters[i].glyph;
    std::vector<int> order(glyphs.size());
    if (hasRightToLeft(glyphs)) order = orderVisually(glyphs);
    else std::iota(order.begin(), order.end(), 0);

    Vec2 pen = line.start;
    for (const int index : order) {
        TextLayout::Letter& letter = layout.letters[line.begin + index];
        letter.pen = pen;
        if (font.find(glyphs[index])) letter.glyph = glyphs[index];     // a bracket may have been mirrored
        pen.x += advances[line.begin + index];
    }
}

// How far a Thai tone mark has to be raised or lowered, since fonts draw it at different heights. It belongs directly
// above its letter, where upper vowels begin, or on top of the upper vowel if the letter has one.
float getToneMarkOffset(const TextLayout& layout, size_t index, Font& font) {
    constexpr std::u32string_view kUpperVowels = U"\u0E31\u0E34\u0E35\u0E36\u0E37\u0E47\u0E4D";
    constexpr char32_t kSaraIi = 0x0E35, kSaraAm = 0x0E33, kNikhahit = 0x0E4D;      // sara am begins with a nikhahit
    const auto getGlyph = [&](size_t at) { return at < layout.letters.size() ? layout.letters[at].glyph : 0; };
    const char32_t vowel = getGlyph(index + 1) == kSaraAm ? kNikhahit : getGlyph(index - 1);
    const bool hasUpperVowel = kUpperVowels.find(vowel) != kUpperVowels.npos;
    const auto below = font.find(hasUpperVowel ? vowel : kSaraIi);
    if (!below) return 0;
    const Rect tone = font.find(getGlyph(index))->box;
    const float floor = below->box.origin.y + (hasUpperVowel ? below->box.size.height + tone.size.height / 8 : 0);
    return floor - tone.origin.y;
}

bool isThaiMarkAbove(char32_t letter) {
    return letter == 0x0E31 || (letter >= 0x0E34 && letter <= 0x0E37) || (letter >= 0x0E47 && letter <= 0x0E4E);
}

// How far the marks above a Thai letter move to the left, to make room for the tall stem that some letters have on
// their right.
float getStemOffset(const TextLayout& layout, size_t index, Font& font) {
    constexpr std::u32string_view kTallLetters = U"ปฝฟฬ";
    constexpr float kStem = 0.28f;                          // the stem with its gap, as a share of the letter's width
    while (index > 0 && isMark(layout.letters[index].glyph)) --index;
    const char32_t letter = layout.letters[index].glyph;
    return kTallLetters.find(letter) == kTallLetters.npos ? 0 : font.find(letter)->advance * kStem;
}

// Puts the marks above and below letters in their places, since most fonts leave that to the layout.
void placeMarks(TextLayout& layout, Font& font) {
    const TextLayout::Letter* below = nullptr;
    for (size_t i = 0; i < layout.letters.size(); ++i) {
        TextLayout::Letter& letter = layout.letters[i];
        if (isThaiMarkAbove(letter.glyph)) letter.pen.x -= getStemOffset(layout, i, font);
        if (letter.glyph >= 0x0E48 && letter.glyph <= 0x0E4C) {
            letter.pen.y += getToneMarkOffset(layout, i, font);
        } else if (isArabicMark(letter.glyph) && below) {
            const Rect mark = font.find(letter.glyph)->box;
            letter.pen.x = below->pen.x + (font.find(below->glyph)->advance - mark.size.width) / 2 - mark.origin.x;
        } else if (letter.glyph != 0) {
            below = &letter;
        }
    }
}
}  // namespace

std::vector<TextLine> breakLines(const std::u32string& text, const std::vector<float>& advances, const TextRules& rules) {
    const float maxWidth = rules.box.width > 0 ? rules.box.width : rules.maxLineWidth;
    std::vector<TextLine> lines;
    std::u32string tokenStarts;
    TextLine line;
    float pen = 0, trailingSpaces = 0;
    const auto endLine = [&](int end, bool byLineFeed) {
        line.end = end;
        line.width = rules.lineWidth ? rules.lineWidth(pen, trailingSpaces, byLineFeed) : pen;
        lines.push_back(line);
    };
    const auto beginLine = [&](int begin, float indent) {
        line = {begin, begin, indent, 0, {}};
        pen = indent;
        trailingSpaces = 0;
    };

    const int count = static_cast<int>(text.size());
    const bool breaksAnywhere = rules.breaksAnywhere && text.find(kWordEnd) == text.npos;
    for (int i = 0, end; i < count; i = end) {
        if (text[i] == '\n') {
            end = i + 1;
            endLine(i, true);
            beginLine(end, 0);
            tokenStarts.clear();
            continue;
        }
        end = findTokenEnd(text, i, breaksAnywhere);
        const bool blank = isBlank(text[i]);
        const float width = std::accumulate(advances.begin() + i, advances.begin() + end, 0.0f);
        if (maxWidth > 0 && !blank && i > line.begin && pen + width > maxWidth + kTolerance) {
            endLine(i, false);
            beginLine(i, rules.wrapIndent ? rules.wrapIndent(tokenStarts) : 0);
        }
        pen += width;
        trailingSpaces = blank ? trailingSpaces + width : 0;
        if (!blank) tokenStarts += text[i];
    }
    endLine(count, false);
    return lines;
}

TextLayout layOutText(const std::u32string& text, Font& font, const TextRules& rules) {
    TextLayout layout;
    if (text.empty()) return layout;

    const std::u32string glyphs = chooseGlyphs(text, font);
    const std::vector<float> advances = measure(text, glyphs, font, rules.letterSpacing);
    for (const char32_t glyph : glyphs) layout.letters.push_back({glyph, {}});
    layout.lines = breakLines(text, advances, rules);

    const float lineStep = font.getLineHeight() + rules.lineSpacing;
    const float height = std::max(0.0f, layout.lines.size() * lineStep - rules.lineSpacing);
    float width = 0;
    for (const TextLine& line : layout.lines) width = std::max(width, line.width);
    layout.size = {rules.box.width > 0 ? rules.box.width : width, rules.box.height > 0 ? rules.box.height : height};

    float top = layout.size.height - (layout.size.height - height) * rules.alignment.y;
    for (TextLine& line : layout.lines) {
        line.start = {line.indent + (layout.size.width - line.width) * rules.alignment.x, top - font.getAscent()};
        placeLetters(line, advances, font, layout);
        top -= lineStep;
    }
    placeMarks(layout, font);
    return layout;
}

}  // namespace engine
