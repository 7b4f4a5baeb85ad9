#pragma once

#include <string>
#include <vector>

namespace engine {

// What Arabic needs before it can be laid out letter by letter.

// Whether this is a mark above or below a letter, most often a vowel. The letters beside it join across it.
bool isArabicSign(char32_t letter);

// Whether a text has letters that are written from the right.
bool hasRightToLeft(const std::u32string& text);

// Gives Arabic letters the forms in which they join their neighbours. Each letter keeps its place; one that became
// part of the letter before it is 0.
std::u32string joinArabic(const std::u32string& text);

// Gives the indices of a line's letters as they are drawn, from left to right, and mirrors the brackets in text that
// runs from the right. The first letter that has a direction decides the direction of the line.
std::vector<int> orderVisually(std::u32string& line);

}  // namespace engine
