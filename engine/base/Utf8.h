#pragma once

#include <string>

namespace engine {

class Utf8 {
public:
    static bool decode(const std::string& text, std::u32string& codePoints);    // false: not UTF-8, output untouched
    static std::string encode(const std::u32string& codePoints);                // what is no character is left out
};

}  // namespace engine
