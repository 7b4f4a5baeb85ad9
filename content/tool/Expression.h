#pragma once

#include <map>
#include <string>

namespace content {

// The names that a drawing may use between braces: its size `w` and `h` and its parameters.
using Variables = std::map<std::string, std::string>;

// Evaluates the text between two braces of a drawing: numbers with + - * / and brackets, colours as #rrggbb, and the
// functions min, max, light(colour, share) and dark(colour, share). Throws std::runtime_error with a reason.
std::string evaluate(const std::string& expression, const Variables& variables);

// Replaces every {expression} of a text by its value.
std::string fill(const std::string& text, const Variables& variables);

std::string formatNumber(double number);

}  // namespace content
