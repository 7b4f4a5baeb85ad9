#include "ui/labels/EmojiUtil.h"

std::string EmojiUtil::EmojiFilter(const std::string& text) {
    const auto getByte = [&text](size_t index) { return static_cast<uint8_t>(index < text.size() ? text[index] : 0); };
    std::string kept;
    for (size_t i = 0; i < text.size();) {
        const int count = getByteCount(getByte(i));
        if (!checkEmoji(getByte(i), getByte(i + 1), getByte(i + 2))) kept += text.substr(i, count);
        i += count;
    }
    return kept;
}

bool EmojiUtil::checkEmoji(uint8_t b0, uint8_t b1, uint8_t b2) {
    if (b0 == 0xE2) return b1 >= 0x80 && b1 <= 0xAD;                // signs, arrows, shapes, dingbats
    if (b0 == 0xE3) return b1 == 0x80 || b1 == 0x8A;                // ideographic punctuation, circled ideographs
    if (b0 == 0xEF) return b1 == 0xB8 && (b2 == 0x8E || b2 == 0x8F);    // variation selectors
    return b0 >= 0xF0 && b1 == 0x9F;                                // U+1F000 and up
}

int EmojiUtil::getByteCount(uint8_t lead) {
    switch (lead >> 4) {
        case 0xC: return 2;
        case 0xE: return 3;
        case 0xF: return 4;
        default: return 1;
    }
}
