#pragma once

#include <cstdint>
#include <string>

// Removes emoji and many other symbols from the names that players type.
class EmojiUtil {
public:
    static std::string EmojiFilter(const std::string& text);

    // Whether a character that begins with these bytes is removed.
    static bool checkEmoji(uint8_t b0, uint8_t b1, uint8_t b2);

    static int getByteCount(uint8_t lead);                  // of the character that begins with this byte
};
