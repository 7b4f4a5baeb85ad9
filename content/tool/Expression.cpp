#include "content/tool/Expression.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdlib>
#include <stdexcept>
#include <vector>

namespace content {

namespace {
double toNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    if (text.empty() || *end) throw std::runtime_error("\"" + text + "\" is no number");
    return number;
}

// Moves a colour towards white (255) or black (0).
std::string mixColor(const std::string& color, double share, int target) {
    if (color.size() != 7 || color[0] != '#') throw std::runtime_error("\"" + color + "\" is no colour like #12ab9f");
    char mixed[8];
    const long value = std::strtol(color.c_str() + 1, nullptr, 16);
    const auto mix = [&](int shift) {
        const int channel = value >> shift & 255;
        return std::clamp(static_cast<int>(std::lround(channel + (target - channel) * share)), 0, 255);
    };
    std::snprintf(mixed, sizeof mixed, "#%02x%02x%02x", mix(16), mix(8), mix(0));
    return mixed;
}

class Parser {
public:
    Parser(const std::string& text, const Variables& variables) : at(text.c_str()), variables(variables) {}

    std::string parseAll() {
        std::string value = parseSum();
        if (peek()) throw std::runtime_error(std::string("unexpected \"") + at + "\"");
        return value;
    }

private:
    char peek() {
        while (*at == ' ') ++at;
        return *at;
    }

    bool take(char wanted) {
        if (peek() != wanted) return false;
        ++at;
        return true;
    }

    std::string parseSum() {
        std::string left = parseProduct();
        while (peek() == '+' || peek() == '-') {
            const double sign = *at++ == '+' ? 1 : -1;
            left = formatNumber(toNumber(left) + sign * toNumber(parseProduct()));
        }
        return left;
    }

    std::string parseProduct() {
        std::string left = parseFactor();
        while (peek() == '*' || peek() == '/') {
            const bool multiply = *at++ == '*';
            const double right = toNumber(parseFactor());
            left = formatNumber(multiply ? toNumber(left) * right : toNumber(left) / right);
        }
        return left;
    }

    std::string parseFactor() {
        if (take('-')) return formatNumber(-toNumber(parseFactor()));
        if (take('(')) {
            std::string inner = parseSum();
            if (!take(')')) throw std::runtime_error("a bracket is not closed");
            return inner;
        }
        peek();
        const char* start = at;
        while (std::isalnum(static_cast<unsigned char>(*at)) || *at == '.' || *at == '_' || *at == '#') ++at;
        const std::string word(start, at);
        if (word.empty()) throw std::runtime_error(std::string("unexpected \"") + at + "\"");
        if (std::isdigit(static_cast<unsigned char>(word[0])) || word[0] == '.' || word[0] == '#') return word;
        if (take('(')) return call(word);
        const auto found = variables.find(word);
        if (found == variables.end()) throw std::runtime_error("nothing is named \"" + word + "\"");
        return found->second;
    }

    std::string call(const std::string& name) {
        std::vector<std::string> arguments;
        do arguments.push_back(parseSum()); while (take(','));
        if (!take(')')) throw std::runtime_error("a bracket is not closed");
        if (arguments.size() != 2) throw std::runtime_error(name + " takes two arguments");
        if (name == "light") return mixColor(arguments[0], toNumber(arguments[1]), 255);
        if (name == "dark") return mixColor(arguments[0], toNumber(arguments[1]), 0);
        const double first = toNumber(arguments[0]), second = toNumber(arguments[1]);
        if (name == "min") return formatNumber(std::min(first, second));
        if (name == "max") return formatNumber(std::max(first, second));
        throw std::runtime_error("there is no function " + name);
    }

    const char* at;
    const Variables& variables;
};
}  // namespace

std::string formatNumber(double number) {
    char text[40];
    const double rounded = std::round(number * 1000) / 1000 + 0.0;
    return std::string(text, std::to_chars(text, text + sizeof text, rounded).ptr);
}

std::string evaluate(const std::string& expression, const Variables& variables) {
    return Parser(expression, variables).parseAll();
}

std::string fill(const std::string& text, const Variables& variables) {
    std::string filled;
    size_t from = 0;
    for (size_t open; (open = text.find('{', from)) != std::string::npos;) {
        const size_t close = text.find('}', open);
        if (close == std::string::npos) throw std::runtime_error("a brace is not closed");
        filled.append(text, from, open - from);
        filled += evaluate(text.substr(open + 1, close - open - 1), variables);
        from = close + 1;
    }
    return filled.append(text, from);
}

}  // namespace content
