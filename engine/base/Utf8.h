#pragma once

#include <string>

namespace engine {

class Utf8 {
public:
    static bool decode(const std::string& text, std::u32string& codePoints);    // false, and no change, when it isn't UTF-8
    static std::string encode(const std::u32string& codePoints);                // leaves out invalid code points
};

}  // namespace engine
