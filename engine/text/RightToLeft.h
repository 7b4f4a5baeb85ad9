#pragma once

#include <string>
#include <vector>

namespace engine {

// Prepares text that is written from the right, such as Arabic, for a layout that places letters from the left.

// Whether this is a mark above or below a letter, most often a vowel. The letters beside it join across it.
bool isArabicMark(char32_t letter);

// Whether a text has letters that are written from the right.
bool hasRightToLeft(const std::u32string& text);

// Replaces Arabic letters by the forms that join their neighbours. Each letter keeps its index. Where two letters
// become one, the second is 0.
std::u32string joinArabic(const std::u32string& text);

// Gives the indices of a line's letters as they are drawn, from left to right, and mirrors the brackets in text that
// runs from the right. The first letter that has a direction decides the direction of the line.
std::vector<int> orderVisually(std::u32string& line);

}  // namespace engine
