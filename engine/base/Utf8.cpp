#include "engine/base/Utf8.h"

#include <iterator>

#include <utf8cpp/utf8.h>

namespace engine {

bool Utf8::decode(const std::string& text, std::u32string& codePoints) {
    if (!utf8::is_valid(text.begin(), text.end())) return false;
    std::u32string decoded;
    utf8::unchecked::utf8to32(text.begin(), text.end(), std::back_inserter(decoded));
    codePoints.swap(decoded);
    return true;
}

std::string Utf8::encode(const std::u32string& codePoints) {
    std::string text;
    for (const char32_t codePoint : codePoints) {
        if (codePoint > 0x10FFFF || (codePoint >= 0xD800 && codePoint < 0xE000)) continue;
        utf8::unchecked::append(codePoint, std::back_inserter(text));
    }
    return text;
}

}  // namespace engine
