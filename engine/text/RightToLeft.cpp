#include "engine/text/RightToLeft.h"

#include <algorithm>
#include <array>

namespace engine {

namespace {
constexpr char32_t kFirstLetter = 0x0621, kLastLetter = 0x064A, kFirstForm = 0xFE80, kTatweel = 0x0640, kLam = 0x0644;

// How many forms each letter from U+0621 on has: alone, at the end, at the beginning, in the middle. They follow one
// another in Unicode from U+FE80 on.
constexpr std::array<int, kLastLetter - kFirstLetter + 1> kFormCounts{
    1, 2, 2, 2, 2, 4, 2, 4, 2, 4, 4, 4, 4, 4, 2, 2, 2, 2, 4, 4, 4, 4, 4, 4, 4, 4,     // hamza to ghain
    0, 0, 0, 0, 0, 0, 4, 4, 4, 4, 4, 4, 4, 2, 2, 4};                                  // feh to yeh

int countForms(char32_t letter) {
    return letter >= kFirstLetter && letter <= kLastLetter ? kFormCounts[letter - kFirstLetter] : 0;
}

char32_t getFirstForm(char32_t letter) {
    const auto* counts = kFormCounts.data();
    char32_t form = kFirstForm;
    for (const auto* count = counts; count != counts + (letter - kFirstLetter); ++count) form += *count;
    return form;
}

bool joinsNext(char32_t letter) { return letter == kTatweel || countForms(letter) == 4; }
bool joinsPrevious(char32_t letter) { return letter == kTatweel || countForms(letter) >= 2; }

// The single letter that replaces a lam and the alef after it. 0 when `alef` is no alef.
char32_t getLamAlef(char32_t alef) {
    switch (alef) {
        case 0x0622: return 0xFEF5;
        case 0x0623: return 0xFEF7;
        case 0x0625: return 0xFEF9;
        case 0x0627: return 0xFEFB;
        default: return 0;
    }
}

// The index of the next letter in the direction of `step`. Marks above and below letters are skipped. The text's length
// when there is none.
size_t findNeighbour(const std::u32string& text, size_t index, int step) {
    do index += step; while (index < text.size() && isArabicMark(text[index]));
    return std::min(index, text.size());
}

char32_t mirrorBracket(char32_t letter) {
    constexpr std::u32string_view kBrackets = U"()[]{}<>«»";
    const size_t found = kBrackets.find(letter);
    return found == std::u32string_view::npos ? letter : kBrackets[found ^ 1];
}

enum class Direction { None, Left, Right, Number };

bool isRightToLeft(char32_t letter) {
    return (letter >= 0x0590 && letter <= 0x08FF) || (letter >= 0xFB1D && letter <= 0xFDFF) ||
           (letter >= 0xFE70 && letter <= 0xFEFC);
}

Direction getDirection(char32_t letter) {
    if ((letter >= '0' && letter <= '9') || (letter >= 0x0660 && letter <= 0x066C) ||
        (letter >= 0x06F0 && letter <= 0x06F9)) return Direction::Number;
    if (isRightToLeft(letter)) return Direction::Right;
    const bool isLetter = (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') || letter >= 0x00C0;
    return isLetter && !(letter >= 0x2000 && letter <= 0x2BFF) ? Direction::Left : Direction::None;
}

// Gives each letter of a line a direction. Spaces and punctuation take that of the text on both sides, or the line's
// when the two sides differ. "$" or "%" beside a number and "." or ":" inside one belong to the number. A number after
// text that runs from the left belongs to that text.
std::vector<Direction> resolveDirections(const std::u32string& line, Direction whole) {
    std::vector<Direction> directions;
    Direction text = whole;
    for (const char32_t letter : line) {
        const Direction direction = getDirection(letter);
        if (direction == Direction::Left || direction == Direction::Right) text = direction;
        directions.push_back(direction == Direction::Number && text == Direction::Left ? text : direction);
    }
    const int count = static_cast<int>(line.size());
    const auto at = [&](int index) { return index < 0 || index >= count ? whole : directions[index]; };
    for (int i = 0; i < count; ++i) {
        const bool besideNumber = at(i - 1) == Direction::Number || at(i + 1) == Direction::Number;
        const bool insideNumber = at(i - 1) == Direction::Number && at(i + 1) == Direction::Number;
        if (directions[i] != Direction::None) continue;
        if ((besideNumber && std::u32string_view(U"%$€£¥+-").find(line[i]) != std::u32string_view::npos) ||
            (insideNumber && std::u32string_view(U".,:/").find(line[i]) != std::u32string_view::npos)) {
            directions[i] = Direction::Number;
        }
    }
    for (int i = 0; i < count; ++i) {
        if (directions[i] != Direction::None) continue;
        int end = i;
        while (end < count && directions[end] == Direction::None) ++end;
        const auto asText = [&](int index) { return at(index) == Direction::Number ? Direction::Right : at(index); };
        std::fill(directions.begin() + i, directions.begin() + end, asText(i - 1) == asText(end) ? asText(end) : whole);
        i = end - 1;
    }
    return directions;
}
}  // namespace

bool isArabicMark(char32_t letter) { return (letter >= 0x064B && letter <= 0x065F) || letter == 0x0670; }

bool hasRightToLeft(const std::u32string& text) { return std::any_of(text.begin(), text.end(), isRightToLeft); }

std::u32string joinArabic(const std::u32string& text) {
    std::u32string joined = text;
    for (size_t i = 0; i < text.size(); ++i) {
        const int forms = countForms(text[i]);
        if (forms == 0 || joined[i] == 0) continue;
        const size_t before = findNeighbour(text, i, -1), after = findNeighbour(text, i, 1);
        const bool joinedBefore = forms >= 2 && before < text.size() && joinsNext(text[before]) && joined[before] != 0;
        if (text[i] == kLam && after < text.size() && getLamAlef(text[after])) {
            joined[i] = getLamAlef(text[after]) + joinedBefore;
            joined[after] = 0;
            continue;
        }
        const bool joinedAfter = forms == 4 && after < text.size() && joinsPrevious(text[after]);
        joined[i] = getFirstForm(text[i]) + joinedBefore + 2 * joinedAfter;
    }
    return joined;
}

std::vector<int> orderVisually(std::u32string& line) {
    Direction whole = Direction::Left;
    for (const char32_t letter : line) {
        const Direction direction = getDirection(letter);
        if (direction != Direction::Left && direction != Direction::Right) continue;
        whole = direction;
        break;
    }

    // Levels as in Unicode's bidirectional algorithm: text with an odd level runs from the right. First the parts of
    // level 2 are reversed, then all parts of level 1 and above.
    std::vector<int> levels, order;
    for (const Direction direction : resolveDirections(line, whole)) {
        const bool embedded = whole == Direction::Right || direction == Direction::Number;
        levels.push_back(direction == Direction::Right ? 1 : embedded ? 2 : 0);
        const int index = static_cast<int>(order.size());
        if (direction == Direction::Right) line[index] = mirrorBracket(line[index]);
        order.push_back(index);
    }
    for (int level = 2; level > 0; --level) {
        for (size_t i = 0; i < order.size(); ++i) {
            size_t end = i;
            while (end < order.size() && levels[end] >= level) ++end;
            std::reverse(order.begin() + i, order.begin() + end);
            i = end;
        }
    }
    return order;
}

}  // namespace engine
