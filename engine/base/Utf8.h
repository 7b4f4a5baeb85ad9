#pragma once

#include <string>

namespace engine {

class Utf8 {
public:
    // False when `text` isn't UTF-8; then `codePoints` stays as it was.
    static bool decode(const std::string& text, std::u32string& codePoints);
    static std::string encode(const std::u32string& codePoints);    // leaves out invalid code points
};

}  // namespace engine
