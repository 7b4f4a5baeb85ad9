#pragma once

#include <string>
#include <vector>

namespace engine {

// What Arabic needs before it can be laid out letter by letter.

// Whether a letter is a sign that stands above or below another, for a vowel most often. These join nothing.
bool isArabicSign(char32_t letter);

// Whether a text has letters that are written from the right.
bool hasRightToLeft(const std::u32string& text);

// Gives Arabic letters the forms in which they join their neighbours. Each letter keeps its place; one that became
// part of the letter before it is 0.
std::u32string joinArabic(const std::u32string& text);

// The letters of one line in the order in which they stand from left to right. The first letter with a direction gives
// the line's own. In text from the right a bracket becomes the other one of its pair.
std::vector<int> orderVisually(std::u32string& line);

}  // namespace engine
